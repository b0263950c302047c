import type { FlagName } from '#/core/store/flags';
import { listFlags } from '#/core/store/paging';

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

export const FLAGS = {
  home: listFlags('CATALOG'),
  sectionList: listFlags('TRAININGS_LIST'),
  sharing: 'CATALOG_IS_SHARING_TRAINING',
} as const;

const trainingFlags = (id: number) =>
  ({
    TRAINING_LOADING: `CATALOG_TRAINING_${id}_LOADING`,
    TRAINING_ERROR: `CATALOG_TRAINING_${id}_ERROR`,
    CATALOG_TRAINING_REFRESH: `CATALOG_TRAINING_${id}_REFRESHING`,
    REGISTER_LOADING: `CATALOG_REGISTER_${id}_LOADING`,
    REGISTER_WITH_OPTIONS_LOADING: `CATALOG_REGISTER_WITH_OPTIONS_${id}_LOADING`,
    CATALOG_TRAINING_PROGRAM_LOADING: `CATALOG_TRAINING_PROGRAM_${id}_LOADING`,
    CATALOG_TRAINING_POST_REVIEW_LOADING: `CATALOG_TRAINING_${id}_POST_REVIEW_LOADING`,
  }) as const;

export const getTrainingFlagKey = (
  kind: keyof ReturnType<typeof trainingFlags>,
  trainingId: number,
): FlagName => {
  const flag = trainingFlags(trainingId)[kind];
  if (!flag) throw new Error('Invalid action key for training');
  return flag;
};
