import { getTrainingFlagByProgressKey, getTrainingFlagKey } from '#/core/content/trainingUtils';
import type { Id, ProgressKey } from '#/modules/learning';

export const FLAGS = {
  loading: 'TRAINING_LOADING',
  error: 'TRAINING_ERROR',
  refreshing: 'TRAINING_REFRESHING',
  nextElementLoading: 'NEXT_ELEMENT_LOADING',
  endLoading: 'TRAINING_END_LOADING',
  endError: 'TRAINING_END_ERROR',
  filtersLoading: 'TRAINING_FILTERS_LOADING',
  backgroundRefreshing: 'SESSIONS_AND_TRAININGS_REFRESHING',
} as const;

export const getResultsFlags = (trainingId: Id) => ({
  loading: getTrainingFlagKey('FETCH_RESULTS_LOADING', trainingId),
  error: getTrainingFlagKey('FETCH_RESULTS_ERROR', trainingId),
  refreshing: getTrainingFlagKey('FETCH_RESULTS_REFRESHING', trainingId),
});

export const getProgressFlags = (progress: ProgressKey) => ({
  loading: getTrainingFlagByProgressKey('LOADING', progress),
  error: getTrainingFlagByProgressKey('ERROR', progress),
  refreshing: getTrainingFlagByProgressKey('REFRESHING', progress),
});
