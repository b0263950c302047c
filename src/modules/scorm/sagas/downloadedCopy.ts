import { api } from '#/core/api/api';
import { isVerdict } from '#/core/api/ApiClient';
import { untilNextTry } from '#/core/store/backoff';
import { put, type Saga, select, take } from '#/core/store/effects';
import {
  type fetchTraining,
  type Id,
  stepDownloadStateSelector,
  storeStepOffline,
  storeTraining,
} from '#/modules/learning';

import { type refreshScormDownload, resetScormById, resetScormData } from '../actions';
import { formatScormData } from '../formatters';
import {
  hasUnsentValuesSelector,
  scormItemByPropsSelector,
  scormStepIdsOfTrainingSelector,
} from '../selectors';
import type { ScormData, ScormDataResponse } from '../types';
import { openPlayers } from './openPlayers';

/** The server's values, or false if it knows no state for the step. Throws on failure. */
export function* fetchScormData(stepId: Id): Saga<{ userstepstateId?: Id | null; data: ScormData } | false> {
  const response = yield* api.get<ScormDataResponse>(`/scormdatas/getFromIdstep/${stepId}`);
  const { success, userstepstateId, data, error_message } = response;
  if (success) return { userstepstateId, data: formatScormData(data) };
  if (error_message === 'uss_not_found') return false;
  throw new Error(error_message ?? 'The response has no SCORM data');
}

/** The learner has to download the step again. */
export function* dropDownload(stepId: Id): Saga {
  yield* put(storeStepOffline(stepId));
  yield* put(resetScormById(stepId));
}

/** Whether offline values are being written or sent. Their time is measured against the stored copy. */
function* isPlayedOffline(stepId: Id): Saga<boolean> {
  return openPlayers.has(stepId) || (yield* select(hasUnsentValuesSelector, { stepId }));
}

function* refreshDownload(stepId: Id): Saga {
  const item = yield* select(scormItemByPropsSelector, { stepId });
  const storedId = item?.userstepstateId;
  if (!storedId || (yield* select(stepDownloadStateSelector, stepId)) !== 'terminated') return;
  if (yield* isPlayedOffline(stepId)) return;
  const result = yield* fetchScormData(stepId);
  const hasChanged = (yield* select(scormItemByPropsSelector, { stepId })) !== item;
  if (hasChanged || openPlayers.has(stepId)) {
    // The response may be older than a synchronisation that ended meanwhile.
    yield* refreshDownload(stepId);
  } else if (!result || (result.userstepstateId && Number(result.userstepstateId) !== Number(storedId))) {
    yield* dropDownload(stepId);
  } else {
    yield* put(resetScormData(stepId, result.data));
  }
}

/** Returns false if the server gave no verdict. */
function* tryRefresh(stepId: Id): Saga<boolean> {
  try {
    yield* refreshDownload(stepId);
    return true;
  } catch (error) {
    console.warn('Failed to fetch the SCORM data', error);
    return isVerdict(error);
  }
}

/**
 * Tries until it succeeds, because offline play would start from the old values and overwrite the newer ones. Sends one
 * request at a time, so that many packages don't hold up what the learner opens.
 */
function* refreshDownloads(stepIds: Id[], failures = 1): Saga {
  const failed: Id[] = [];
  for (const stepId of stepIds) if (!(yield* tryRefresh(stepId))) failed.push(stepId);
  if (failed.length === 0) return;
  yield* untilNextTry(failures);
  yield* refreshDownloads(failed, failures + 1);
}

export const refreshDownloadSaga = ({ payload }: ReturnType<typeof refreshScormDownload>) =>
  refreshDownloads([payload.stepId]);

/**
 * A training may have been continued on the website since its packages were downloaded. Starts once the opened training
 * has been fetched, even if that only succeeds later.
 */
export function* refreshOpenedTrainingSaga({ payload }: ReturnType<typeof fetchTraining>): Saga {
  const trainingId = Number(payload.trainingId);
  while (Number((yield* take(storeTraining)).payload.trainingId) !== trainingId);
  yield* refreshDownloads(yield* select(scormStepIdsOfTrainingSelector, trainingId));
}
