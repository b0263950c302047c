import { createReducer } from '@reduxjs/toolkit';

import type { TrainingFilters } from '#/core/content/trainingUtils';
import { deepMerge } from '#/core/store/deepMerge';

import type { ById } from '../types';
import {
  listDownloadedTraining,
  storeFinishedTraining,
  storeNbSkills,
  storeResults,
  storeSelectedFilters,
  storeTraining,
  storeTrainingFilters,
  storeTrainingItems,
  storeTrainings,
} from './actions';
import { getProgressKey } from './formatters';
import type { TrainingFiltersOptions, TrainingRecord } from './types';

type TrainingsState = {
  /** When a list was last stored. */
  lastFetchDate: number | null;
  /** Every training that a list has delivered or that was downloaded, in the order first seen. */
  ongoing: number[];
  items: ById<TrainingRecord>;
  selectedFilters: Partial<TrainingFilters>;
  filtersOptions: TrainingFiltersOptions;
};

const initialState: TrainingsState = {
  lastFetchDate: null,
  ongoing: [],
  items: {},
  selectedFilters: {},
  filtersOptions: {},
};

export const trainingsReducer = createReducer(initialState, builder => {
  builder
    .addCase(storeTrainings, (state, { payload: { items, list }, meta }) => {
      state.ongoing = [...new Set([...state.ongoing, ...list])];
      state.items = deepMerge(state.items, items);
      state.lastFetchDate = meta.now;
    })
    .addCase(storeTrainingItems, (state, { payload }) => {
      state.items = deepMerge(state.items, payload.items);
    })
    .addCase(listDownloadedTraining, (state, { payload: { trainingId } }) => {
      const training = state.items[trainingId];
      if (!training || training.statusType) return;
      state.ongoing = [...new Set([...state.ongoing, Number(trainingId)])];
      training.statusType = getProgressKey(training.trainingProgress);
      training.type ??= training.trainingType;
      training.trainingImgUrl ??= training.trainingHeaderImgUrl;
    })
    .addCase(storeTraining, ({ items }, { payload: { trainingId, trainingData }, meta }) => {
      const training = { ...items[trainingId], ...trainingData, lastFetchDate: meta.now };
      items[trainingId] = training;
      // Forward only: a training can be started without progress, and can count as finished below 100%.
      const tab = getProgressKey(training.trainingProgress);
      if (training.statusType === 'not_started' || (training.statusType && tab === 'completed'))
        training.statusType = tab;
    })
    .addCase(storeFinishedTraining, ({ items }, { payload: { trainingId, data } }) => {
      const training = items[trainingId];
      if (training) training.finishedData = data;
    })
    .addCase(storeResults, ({ items }, { payload: { trainingId, results, lastFetchDate } }) => {
      const training = items[trainingId];
      if (training) training.results = { ...results, lastFetchDate };
    })
    .addCase(storeNbSkills, ({ items }, { payload: { trainingId, nbSkills } }) => {
      const training = items[trainingId];
      if (training) training.nbSkills = nbSkills;
    })
    .addCase(storeTrainingFilters, (state, { payload }) => {
      state.filtersOptions = payload.filtersOptions ?? {};
    })
    .addCase(storeSelectedFilters, (state, { payload }) => ({
      ...state,
      selectedFilters: payload.filters ?? {},
    }));
});
