import { api } from '#/core/api/api';
import { untilNextTry } from '#/core/store/backoff';
import { put, type Saga, select } from '#/core/store/effects';
import { type Id, stepDownloadStateSelector, storeStepOffline } from '#/modules/learning';

import { type refreshScormDownload, resetScormById, resetScormData } from '../actions';
import { formatScormData } from '../formatters';
import { hasUnsentValuesSelector, scormUserstepstateIdSelector } from '../selectors';
import type { ScormData, ScormDataResponse } from '../types';
import { openPlayers } from './openPlayers';

/** The server's values; false if it knows no state for the step, undefined after any other failure. */
export function* fetchScormData(
  stepId: Id,
): Saga<{ userstepstateId?: Id | null; data: ScormData } | false | undefined> {
  try {
    const response = yield* api.get<ScormDataResponse>(`/scormdatas/getFromIdstep/${stepId}`);
    const { success, userstepstateId, data, error_message } = response;
    if (success) return { userstepstateId, data: formatScormData(data) };
    return error_message === 'uss_not_found' ? false : undefined;
  } catch (error) {
    console.warn('Failed to fetch the SCORM data', error);
    return undefined;
  }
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

/** Returns false if the server's values could not be read. */
function* tryRefresh(stepId: Id): Saga<boolean> {
  const storedId = yield* select(scormUserstepstateIdSelector, stepId);
  if (!storedId || (yield* select(stepDownloadStateSelector, stepId)) !== 'terminated') return true;
  if (yield* isPlayedOffline(stepId)) return true;
  const result = yield* fetchScormData(stepId);
  if (result === undefined) return false;
  if (yield* isPlayedOffline(stepId)) return true;
  if (!result || (result.userstepstateId && Number(result.userstepstateId) !== Number(storedId))) {
    yield* dropDownload(stepId);
  } else {
    yield* put(resetScormData(stepId, result.data));
  }
  return true;
}

/** Tries until it succeeds, because offline play would start from the old values and overwrite the newer ones. */
export function* refreshDownloadSaga({ payload }: ReturnType<typeof refreshScormDownload>): Saga {
  for (let failures = 1; !(yield* tryRefresh(payload.stepId)); failures++) yield* untilNextTry(failures);
}
