import { createAction } from '@reduxjs/toolkit';

import { noPayload } from '#/core/store/noPayload';

import type { ListKey, RegistrationStatus } from './constants';
import type { CatalogFilters, CatalogFiltersOptions, StoredFilters } from './filters';
import type { ShareUsers } from './formatters/users';
import type { CatalogTraining, FavoriteAct, FavoritesOrder, SetDialogShown, TrainingItems } from './types';

export const withTrainingId = (trainingId: number) => ({ payload: { trainingId } });
const withFilters = (filters?: CatalogFilters) => ({ payload: { filters } });
const withSection = (catalogSection?: string) => ({ payload: { catalogSection } });

export const fetchCatalog = createAction('FETCH_CATALOG', noPayload);
export const fetchCatalogWithFilters = createAction('FETCH_CATALOG_WITH_FILTERS', withFilters);
export const loadMoreTrainings = createAction('LOAD_MORE_CATALOG_TRAININGS', noPayload);
export const refreshTrainings = createAction('REFRESH_CATALOG_TRAININGS', noPayload);

export const fetchTrainingsList = createAction('catalog/fetch-trainings-list', withSection);
export const fetchTrainingsListWithFilters = createAction(
  'catalog/fetch-trainings-list-with-filter',
  withFilters,
);
export const loadMoreTrainingsList = createAction('catalog/load-more-catalog-trainings', withSection);
export const refreshTrainingsList = createAction('catalog/refresh-catalog-trainings', withSection);

interface TrainingsPage {
  list: number[];
  items: TrainingItems;
  nextCursor: string;
  isInitialFetch: boolean;
  numberOfResults: number;
  filtersOptions: CatalogFiltersOptions;
}

/** Without a key, the page belongs to the home list. */
export const storeTrainings = createAction(
  'STORE_CATALOG_TRAININGS',
  (page: TrainingsPage, key?: 'trainings') => ({
    payload: { ...page, lastFetchDate: Date.now() },
    meta: { key },
  }),
);

export const storeSelectedFilters = createAction(
  'STORE_SELECTED_FILTERS',
  (filters: StoredFilters, key?: 'trainings') => ({
    payload: { filters },
    meta: { key },
  }),
);

export const storeCustomTraining = createAction(
  'catalog/store-training-data',
  (list: number[], items: TrainingItems, key: ListKey) => ({ payload: { list, items }, meta: { key } }),
);

export const hideLongPressTip = createAction('CATALOG_HIDE_LONG_PRESS_TIP', noPayload);

export const fetchTraining = createAction('FETCH_CATALOG_TRAINING', withTrainingId);
/** Without a loader or an error. */
export const refetchTraining = createAction('catalog/refetch-training', withTrainingId);
export const refreshCatalogDetail = createAction('catalog/refresh-catalog-detail', withTrainingId);
export const showTrainingProgram = createAction('SHOW_TRAINING_PROGRAM', withTrainingId);

export const storeTraining = createAction(
  'STORE_CATALOG_TRAINING',
  (trainingId: number, data: CatalogTraining) => ({
    payload: { trainingId, data, lastFetchDate: Date.now() },
  }),
);

export const updateTrainingRegistrationStatus = createAction(
  'UPDATE_CATALOG_TRAINING_REGISTRATION_STATUS',
  (trainingId: number, status: RegistrationStatus) => ({ payload: { trainingId, status } }),
);

export const registerToTraining = createAction(
  'REGISTER_TO_CATALOG_TRAINING',
  (
    trainingId: number,
    setShowPrerequisitesDialog: SetDialogShown,
    setShowRegistrationDialog: SetDialogShown,
  ) => ({
    payload: { trainingId, setShowPrerequisitesDialog, setShowRegistrationDialog },
  }),
);

export const registerToTrainingWithOptions = createAction(
  'REGISTER_TO_CATALOG_TRAINING_WITH_OPTIONS',
  (
    trainingId: number,
    trainingSession: number | undefined,
    physicalSessions: Record<number, number>,
    setShowRegistrationDialog: SetDialogShown,
    sessionGroupId?: number,
  ) => ({
    payload: { trainingId, trainingSession, physicalSessions, setShowRegistrationDialog, sessionGroupId },
  }),
);

export const postTrainingReview = createAction(
  'POST_CATALOG_TRAINING_REVIEW',
  (trainingId: number, title: string, content: string, rating: number, share: boolean) => ({
    payload: { trainingId, title, content, rating, share },
  }),
);

export const searchUsersAvailableToShareTraining = createAction(
  'SEARCH_USERS_AVAILABLE_TO_SHARE_TRAINING',
  (trainingId: number, search: string) => ({ payload: { trainingId, search } }),
);

export const storeUsersAvailableToShareTraining = createAction(
  'STORE_USERS_AVAILABLE_TO_SHARE_TRAINING',
  (trainingId: number, search: string, users: ShareUsers) => ({ payload: { trainingId, search, users } }),
);

export const cleanUsersAvailableToShareTraining = createAction(
  'CLEAN_USERS_AVAILABLE_TO_SHARE_TRAINING',
  noPayload,
);

export const shareTrainingByEmail = createAction(
  'SHARE_TRAINING_BY_EMAIL',
  (trainingId: number, subject: string, message: string, userIds: string[], onSuccess?: () => void) => ({
    payload: { trainingId, subject, message, userIds, onSuccess },
  }),
);

export const favoriteTraining = createAction('catalog/favorite-training', withTrainingId);
export const unfavoriteTraining = createAction('catalog/unfavorite-training', withTrainingId);

/** With `formerOrder`, a favorite is restored to its previous position. */
export const changeFavoriteTrainingState = createAction(
  'catalog/change-favorite-training-state',
  (trainingId: number, act: FavoriteAct, formerOrder?: FavoritesOrder) => ({
    payload: { trainingId, act, formerOrder },
  }),
);

export const storeFavoritesTrainingIDs = createAction(
  'catalog/store-all-favorite-training-ids',
  (favoritesTrainingIDs?: number[]) => ({ payload: { favoritesTrainingIDs } }),
);
