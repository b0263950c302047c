import { takeEvery, takeLatest, takeLatestPerKey, type WatcherList } from '#/core/store/effects';
import { withFailureToast } from '#/core/store/failures';
import { withFlag, withSharedFlags } from '#/core/store/flags';
import {
  fetchResults,
  fetchTraining,
  fetchTrainingsByProgress,
  fetchTrainingsFilters,
  goToNextElement,
  goToNextStep,
  goToPreviousElement,
  initResults,
  refreshResults,
  refreshTraining,
  refreshTrainingsByProgress,
  refreshTrainingsOnBackground,
  trainingEnd,
} from '#/modules/learning';

import { FLAGS } from '../constants';
import { moveBack, moveForward, openNextElement } from './elementNavigation';
import { loadFiltersOptions, loadList, refreshListsInBackground } from './lists';
import { loadResults, reloadResults, showResults } from './results';
import { checkTrainingEnd, loadTraining, reloadTraining, updateTrainingViewDetails } from './training';

export const trainingsSagas: WatcherList = [
  takeLatest(fetchTraining, ({ payload }) =>
    withSharedFlags(FLAGS, () => loadTraining(payload.trainingId, payload.shouldFetchResults)),
  ),
  takeLatestPerKey(
    refreshTraining,
    ({ payload }) => `${payload.trainingId} ${payload.silent}`,
    ({ payload }) => (payload.silent ? updateTrainingViewDetails : reloadTraining)(payload.trainingId),
  ),
  // If a request is lost, the learner's next tap still opens the element.
  takeEvery(goToNextStep, ({ payload }) =>
    withFlag(
      FLAGS.nextElementLoading,
      withFailureToast('Failed to open the next element', openNextElement(payload.trainingId)),
    ),
  ),
  takeLatest(refreshTrainingsOnBackground, refreshListsInBackground),
  takeLatest(trainingEnd, ({ payload }) => checkTrainingEnd(payload.trainingId)),
  takeLatest(fetchResults, ({ payload }) => loadResults(payload.trainingId)),
  takeLatest(refreshResults, ({ payload }) => reloadResults(payload.trainingId)),
  takeLatest(initResults, ({ payload }) => showResults(payload.trainingId, payload.forceUpdate)),
  takeLatestPerKey<ReturnType<typeof fetchTrainingsByProgress | typeof refreshTrainingsByProgress>>(
    [fetchTrainingsByProgress, refreshTrainingsByProgress],
    ({ payload }) => payload.progress,
    action =>
      loadList(action.payload.progress, fetchTrainingsByProgress.match(action) ? 'loading' : 'refreshing'),
  ),
  takeEvery(fetchTrainingsFilters, loadFiltersOptions),
];

export const trainingElementNavigationSaga: WatcherList = [
  takeLatest(goToNextElement, ({ payload }) => moveForward(payload)),
  takeLatest(goToPreviousElement, ({ payload }) => moveBack(payload)),
];
