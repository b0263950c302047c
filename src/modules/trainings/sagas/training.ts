import { api } from '#/core/api/api';
import { isVerdict } from '#/core/api/ApiClient';
import { TYPE_IMAGE } from '#/core/media/fileUtils';
import { downloadFiles } from '#/core/media/mediaActions';
import { untilNextTry } from '#/core/store/backoff';
import { isConnectedSelector } from '#/core/store/connection';
import { put, type Saga, select } from '#/core/store/effects';
import { withErrorFlag, withFailureToast, withFailureWarning } from '#/core/store/failures';
import { fetchInTime } from '#/core/store/fetchInTime';
import { withFlag } from '#/core/store/flags';
import { waitForIdle } from '#/core/store/idle';
import { rememberRequest, requestWithChanges } from '#/core/store/lateResponses';
import {
  formatTraining,
  formatTrainingFinished,
  hasUnfinishedItemGenerator,
  type Id,
  storeFinishedTraining,
  storeModules,
  storeStepUpload,
  storeSteps,
  type TrainingFinishedResponse,
  trainingLastFetchDateSelector,
  type TrainingViewDetails,
  type TrainingViewResponse,
} from '#/modules/learning';

import { FLAGS } from '../constants';
import { storeDetails } from './lists';
import { fetchResults } from './results';

/** Stores nothing, and throws on failure. */
export function* getTrainingViewDetails(trainingId: Id): Saga<TrainingViewDetails> {
  return formatTraining(
    yield* api.get<TrainingViewResponse>(`/trainings/Training/getTrainingViewDetails/${trainingId}`),
  );
}

/** Brings the stored training, modules and steps up to date. Throws on failure. */
export function* fetchAndStoreTraining(trainingId: Id): Saga<TrainingViewDetails> {
  const mayReplace = rememberRequest();
  const { response: details, changes } = yield* requestWithChanges(
    [storeStepUpload],
    getTrainingViewDetails(trainingId),
  );
  if (!mayReplace(`training ${trainingId}`)) return details;
  // In this order, a stored record never references a missing one.
  yield* put(storeSteps(details.steps));
  yield* put(storeModules(details.modules));
  yield* storeDetails(trainingId, details.training);
  for (const change of changes) yield* put(change);
  return details;
}

/** Returns false if the server gave no verdict. */
function* tryUpdate(trainingId: Id): Saga<boolean> {
  if (!(yield* select(isConnectedSelector))) return false;
  try {
    yield* fetchAndStoreTraining(trainingId);
    return true;
  } catch (error) {
    console.warn('Failed to update the training', error);
    return isVerdict(error);
  }
}

/** Tries until the server has answered: until then, finished steps stay "not started" and the next one locked. */
export function* updateTrainingViewDetails(trainingId: Id): Saga {
  for (let failures = 1; !(yield* tryUpdate(trainingId)); failures++) yield* untilNextTry(failures);
}

function* fetchWholeTraining(trainingId: Id, shouldFetchResults: boolean): Saga {
  const { images } = yield* fetchAndStoreTraining(trainingId);
  if (images.length > 0) yield* put(downloadFiles(TYPE_IMAGE, 'training', images));
  if (shouldFetchResults) yield* fetchResults(trainingId);
}

/** Returns whether the training can be shown. */
export function* loadTraining(trainingId: Id, shouldFetchResults: boolean): Saga<boolean> {
  yield* waitForIdle();
  const isStored = (yield* select(trainingLastFetchDateSelector, trainingId)) !== null;
  if (!(yield* select(isConnectedSelector))) return isStored;
  const request = () => fetchWholeTraining(trainingId, shouldFetchResults);
  return yield* withFailureWarning(
    'Failed to fetch the training',
    isStored ? fetchInTime(request) : request(),
  );
}

export const reloadTraining = (trainingId: Id) =>
  withFlag(
    FLAGS.refreshing,
    withFailureToast('Failed to refresh the training', fetchAndStoreTraining(trainingId)),
  );

function* fetchEnd(trainingId: Id): Saga {
  yield* withFailureWarning('Failed to update the training', fetchAndStoreTraining(trainingId));
  if (yield* select(hasUnfinishedItemGenerator(), { trainingId })) return;
  const response = yield* api.get<TrainingFinishedResponse | null>(
    `/trainingsubscriptions/checkIfEndedTrainingV5/${trainingId}`,
  );
  if (!response?.done) throw new Error('training is not done');
  yield* put(storeFinishedTraining(trainingId, formatTrainingFinished(response)));
}

export const checkTrainingEnd = (trainingId: Id) =>
  withFlag(FLAGS.endLoading, withErrorFlag(FLAGS.endError, fetchEnd(trainingId)));
