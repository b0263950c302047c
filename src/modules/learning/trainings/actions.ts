import { createAction } from '@reduxjs/toolkit';

import type { TrainingFilters } from '#/core/content/trainingUtils';
import { noPayload } from '#/core/store/noPayload';

import type { ById, Id } from '../types';
import { timestamp } from '../utils';
import type {
  FinishedTrainingData,
  ProgressKey,
  TrainingDetail,
  TrainingFiltersOptions,
  TrainingListItem,
  TrainingResults,
} from './types';

const prepareProgress = (progress: ProgressKey) => ({ payload: { progress } });
const prepareTraining = (trainingId: Id) => ({ payload: { trainingId } });

export const fetchTrainingsByProgress = createAction('FETCH_TRAININGS_BY_PROGRESS', prepareProgress);
export const refreshTrainingsByProgress = createAction('REFRESH_TRAININGS_BY_PROGRESS', prepareProgress);
export const refreshTrainingsOnBackground = createAction('REFRESH_TRAININGS_ON_BACKGROUND');
export const fetchTrainingsFilters = createAction('FETCH_TRAININGS_FILTERS', noPayload);

export const fetchTraining = createAction(
  'FETCH_TRAINING',
  (trainingId: Id, shouldFetchResults: boolean = false) => ({ payload: { trainingId, shouldFetchResults } }),
);
export const refreshTraining = createAction(
  'REFRESH_TRAINING',
  (trainingId: Id, options?: { silent: boolean }) => ({ payload: { trainingId, ...options } }),
);
export const goToNextStep = createAction('GO_TO_NEXT_STEP', prepareTraining);
export const trainingEnd = createAction('TRAINING_END', prepareTraining);

export const initResults = createAction(
  'INIT_TRAINING_RESULTS',
  (trainingId: Id, forceUpdate: boolean = false) => ({ payload: { trainingId, forceUpdate } }),
);
export const fetchResults = createAction('FETCH_TRAINING_RESULTS', prepareTraining);
export const refreshResults = createAction('REFRESH_TRAINING_RESULTS', prepareTraining);

/** Without filters it resets them. */
export const storeSelectedFilters = createAction(
  'STORE_TRAININGS_SELECTED_FILTERS',
  (filters?: Partial<TrainingFilters>) => ({ payload: { filters } }),
);

export const storeTrainingFilters = createAction(
  'STORE_TRAINING_FILTERS',
  (filtersOptions?: TrainingFiltersOptions) => ({ payload: { filtersOptions } }),
);

export const storeTrainings = createAction(
  'STORE_TRAININGS',
  (items: ById<TrainingListItem>, list: number[]) => ({ payload: { items, list }, meta: timestamp() }),
);

export const storeTrainingItems = createAction('STORE_TRAINING_ITEMS', (items: ById<TrainingListItem>) => ({
  payload: { items },
}));

/** Lists a training that no list has delivered yet, so that its downloads can be found offline. */
export const listDownloadedTraining = createAction('trainings/list-downloaded', prepareTraining);

export const storeTraining = createAction(
  'STORE_TRAINING',
  (trainingId: Id, trainingData: TrainingDetail) => ({
    payload: { trainingId, trainingData },
    meta: timestamp(),
  }),
);

export const storeFinishedTraining = createAction(
  'STORE_FINISHED_TRAINING',
  (trainingId: Id, data: FinishedTrainingData) => ({ payload: { trainingId, data } }),
);

export const storeResults = createAction(
  'STORE_TRAINING_RESULTS',
  (trainingId: Id, results: TrainingResults, lastFetchDate: number = Date.now()) => ({
    payload: { trainingId, results, lastFetchDate },
  }),
);

export const storeNbSkills = createAction('STORE_NB_SKILLS', (trainingId: Id, nbSkills: number) => ({
  payload: { trainingId, nbSkills },
}));
