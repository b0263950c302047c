export const NB_TRAININGS_PER_FETCH = 30;

/** The catalog's folder in the media cache. */
export const MEDIA_SCREEN = 'catalog';

export const REGISTRATION_STATUS = { PENDING: 'pending', VALIDATED: 'validated' } as const;
export const SESSION_STATES = { PENDING: 'pending', VALIDATED: 'validated' } as const;
export const SESSION_REGISTRATION_TYPE = 'session';
export const MODULES_TYPES = { ONLINE: 'online', PHYSICAL: 'physical' } as const;
export const PHYSICAL_MODULE_TYPES = {
  PHYSICAL: 'physical',
  REMOTE: 'remote',
  PHYSCAL_REMOTE: 'physical_remote',
} as const;

export const CATALOG_TRAINING_LIST_KEYS = {
  myFavorites: 'myFavorites',
  newTrainings: 'newTrainings',
  myGroupsTrainings: 'myGroupsTrainings',
  recommendedTrainings: 'recommendedTrainings',
  trainings: 'trainings',
} as const;

export type ListKey = keyof typeof CATALOG_TRAINING_LIST_KEYS;
export type HomeSectionKey = Exclude<ListKey, 'trainings'>;
export type RegistrationStatus = (typeof REGISTRATION_STATUS)[keyof typeof REGISTRATION_STATUS];
