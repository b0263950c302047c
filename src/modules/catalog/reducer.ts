import { createReducer } from '@reduxjs/toolkit';

import { deepMerge } from '#/core/store/deepMerge';

import {
  changeFavoriteTrainingState,
  cleanUsersAvailableToShareTraining,
  hideLongPressTip,
  storeCustomTraining,
  storeFavoritesTrainingIDs,
  storeSelectedFilters,
  storeTraining,
  storeTrainings,
  storeUsersAvailableToShareTraining,
  updateTrainingRegistrationStatus,
} from './actions';
import type { CatalogState, CatalogTraining, FavoritesOrder, PagedTrainingList, TrainingList } from './types';

const emptyList: TrainingList = { list: [], items: {} };

const emptyPagedList: PagedTrainingList = {
  ...emptyList,
  selectedFilters: {},
  filtersOptions: {},
  lastFetchDate: null,
  nextCursor: null,
  numberOfResults: 0,
};

const initialState: CatalogState = {
  ...emptyPagedList,
  showLongPressTip: true,
  usersAvailableToShareTraining: { users: {}, search: '', trainingId: null },
  myFavorites: emptyList,
  newTrainings: emptyList,
  myGroupsTrainings: emptyList,
  recommendedTrainings: emptyList,
  allFavoritesIds: [],
  trainings: emptyPagedList,
};

const showsFavorites = ({ selectedFilters }: PagedTrainingList) =>
  selectedFilters.catalogSection === 'favorites';

const removeATraining = (section: TrainingList, trainingId: number) => {
  section.list = section.list.filter(id => id !== trainingId);
  delete section.items[trainingId];
};

/** Inserts the training after those that preceded it in `formerOrder`, or first if it was not there. */
const insertTraining = (
  section: TrainingList,
  trainingId: number,
  training: CatalogTraining,
  formerOrder: number[] = [],
) => {
  if (section.list.includes(trainingId)) return;
  const predecessors = formerOrder.slice(0, Math.max(formerOrder.indexOf(trainingId), 0));
  const previousId = predecessors.reverse().find(id => section.list.includes(id));
  section.list.splice(previousId === undefined ? 0 : section.list.indexOf(previousId) + 1, 0, trainingId);
  section.items[trainingId] ??= training;
};

const addFavorite = (
  state: CatalogState,
  trainingId: number,
  training: CatalogTraining,
  order?: FavoritesOrder,
) => {
  if (!state.allFavoritesIds.includes(trainingId)) state.allFavoritesIds.unshift(trainingId);
  insertTraining(state.myFavorites, trainingId, training, order?.home);
  if (showsFavorites(state.trainings) && order?.sectionList.includes(trainingId)) {
    insertTraining(state.trainings, trainingId, training, order.sectionList);
  }
};

const removeFavorite = (state: CatalogState, trainingId: number) => {
  state.allFavoritesIds = state.allFavoritesIds.filter(id => id !== trainingId);
  removeATraining(state.myFavorites, trainingId);
  if (showsFavorites(state.trainings)) removeATraining(state.trainings, trainingId);
};

export const catalogReducer = createReducer(initialState, builder =>
  builder
    .addCase(storeTrainings, (state, { payload, meta: { key } }) => {
      const { list, items, isInitialFetch, filtersOptions } = payload;
      const target = key ? state[key] : state;
      state.items = deepMerge(state.items, items);
      if (key) target.items = isInitialFetch ? items : deepMerge(target.items, items);
      target.list = isInitialFetch ? list : [...target.list, ...list];
      target.nextCursor = payload.nextCursor;
      target.numberOfResults = payload.numberOfResults;
      target.lastFetchDate = payload.lastFetchDate;
      target.filtersOptions = Object.keys(filtersOptions).length > 0 ? filtersOptions : state.filtersOptions;
    })
    .addCase(storeSelectedFilters, (state, { payload, meta: { key } }) => {
      (key ? state[key] : state).selectedFilters = payload.filters;
    })
    .addCase(storeCustomTraining, (state, { payload, meta: { key } }) => {
      state.items = deepMerge(state.items, payload.items);
      if (key === 'trainings') state.trainings = { ...emptyPagedList, ...payload };
      else state[key] = payload;
    })
    .addCase(storeTraining, (state, { payload: { trainingId, data, lastFetchDate } }) => {
      state.items[trainingId] = { ...state.items[trainingId], ...data, lastFetchDate };
    })
    .addCase(updateTrainingRegistrationStatus, (state, { payload: { trainingId, status } }) => {
      const registration = state.items[trainingId]?.registration;
      if (registration) registration.registrationStatus = status;
    })
    .addCase(hideLongPressTip, state => {
      state.showLongPressTip = false;
    })
    .addCase(storeUsersAvailableToShareTraining, (state, { payload }) => {
      state.usersAvailableToShareTraining = payload;
    })
    .addCase(cleanUsersAvailableToShareTraining, state => {
      state.usersAvailableToShareTraining = initialState.usersAvailableToShareTraining;
    })
    .addCase(changeFavoriteTrainingState, (state, { payload: { trainingId, act, formerOrder } }) => {
      const training = state.items[trainingId];
      if (!training) return;
      if (act === 'unfavorite') removeFavorite(state, trainingId);
      else addFavorite(state, trainingId, training, formerOrder);
    })
    .addCase(storeFavoritesTrainingIDs, (state, { payload }) => {
      state.allFavoritesIds = payload.favoritesTrainingIDs ?? [];
    }),
);
