import { i18n } from '#/core/i18n/i18n';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import { ToastService } from '#/core/services/ToastService';
import { isConnectedSelector } from '#/core/store/connection';
import { delay, put, race, type Saga, select, take } from '#/core/store/effects';
import { storeFlag } from '#/core/store/flags';
import { goOnline } from '#/core/store/offlineQueue';
import { type Id, STEP_MODE_TRAINING, stepDownloadStateSelector } from '#/modules/learning';
import { updateTrainingViewDetails } from '#/modules/trainings';

import {
  resetScormData,
  saveOnlineProgress,
  saveOnlineProgressSkipped,
  scormUIOnlineError,
  setupOnlineScorm,
  storeScormItemSyncState,
} from '../actions';
import { FLAGS, ONLINE_SAVING_DELAY } from '../constants';
import { hasUnsentValuesSelector, isQueuedSelector, scormUserstepstateIdSelector } from '../selectors';
import { saveAndMoveOn } from './saving';
import { dropDownload, fetchScormData, syncUnsentValues } from './sync';

const GIVE_UP_COUNT = 5;
const SYNC_TIME_LIMIT = 10_000;

function* untilSyncEnds(stepId: Id): Saga {
  while (true) {
    const { payload } = yield* take(storeScormItemSyncState);
    if (!payload.isSyncing && String(payload.stepId) === String(stepId)) return;
  }
}

/** The online page starts from the server's values, so it should have those of offline play first. */
function* sendOfflineValuesFirst(stepId: Id): Saga {
  if (!(yield* select(hasUnsentValuesSelector, { stepId })) || !(yield* select(isConnectedSelector))) return;
  // The queue may be pausing between two tries; this ends the pause.
  if (yield* select(isQueuedSelector, { stepId })) yield* put(goOnline());
  else yield* syncUnsentValues(stepId);
  yield* race({ ended: untilSyncEnds(stepId), timeout: delay(SYNC_TIME_LIMIT) });
}

export function* setupOnlineScormSaga({ payload }: ReturnType<typeof setupOnlineScorm>): Saga {
  yield* put(storeFlag(FLAGS.onlineSaving, false));
  yield* sendOfflineValuesFirst(payload.stepId);
  payload.onReady?.();
}

/** Brings the downloaded copy up to date with what was played online. */
function* refreshDownload(stepId: Id): Saga {
  const storedId = yield* select(scormUserstepstateIdSelector, stepId);
  if (!storedId || (yield* select(stepDownloadStateSelector, stepId)) !== 'terminated') return;
  const result = yield* fetchScormData(stepId);
  if (result === undefined || (yield* select(hasUnsentValuesSelector, { stepId }))) return;
  if (!result || (result.userstepstateId && Number(result.userstepstateId) !== Number(storedId))) {
    yield* dropDownload(stepId);
  } else {
    yield* put(resetScormData(stepId, result.data));
  }
}

export function* saveOnlineProgressSaga({ payload }: ReturnType<typeof saveOnlineProgress>): Saga {
  const { callback, trainingId, stepId, mode } = payload;
  yield* saveAndMoveOn(FLAGS.onlineSaving, ONLINE_SAVING_DELAY, callback);
  if (!(yield* select(isConnectedSelector))) return;
  yield* refreshDownload(stepId);
  if (mode === STEP_MODE_TRAINING) yield* updateTrainingViewDetails(trainingId);
}

const WATCHED = [setupOnlineScorm, scormUIOnlineError, saveOnlineProgress, saveOnlineProgressSkipped];

/** Closes the online player when its results keep failing to reach the server. */
export function* giveUpWatcher(): Saga {
  let watch: { errors: number; isOnTop: () => boolean; onGiveUp?: () => void } | undefined;
  while (true) {
    const action = yield* take(WATCHED.map(({ type }) => type));
    if (setupOnlineScorm.match(action)) {
      watch = { errors: watch?.errors ?? 0, isOnTop: rememberRoute(), onGiveUp: action.payload.onGiveUp };
    } else if (!scormUIOnlineError.match(action)) {
      watch = undefined;
    } else if (watch && ++watch.errors === GIVE_UP_COUNT) {
      if (watch.isOnTop()) {
        watch.onGiveUp?.();
        NavigationService.goBack();
      }
      watch = undefined;
      ToastService.showError(i18n.t('no_connection'));
      yield* put(saveOnlineProgressSkipped());
    }
  }
}
