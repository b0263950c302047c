import { i18n } from '#/core/i18n/i18n';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import { ToastService } from '#/core/services/ToastService';
import { isConnectedSelector } from '#/core/store/connection';
import { delay, put, race, type Saga, select, take } from '#/core/store/effects';
import { storeFlag } from '#/core/store/flags';
import { goOnline, leaveQueue, ownEntriesSelector } from '#/core/store/offlineQueue';
import type { RootState } from '#/core/store/state';
import { type Id, refreshTraining, STEP_MODE_TRAINING } from '#/modules/learning';

import {
  refreshScormDownload,
  saveOnlineProgress,
  saveOnlineProgressSkipped,
  scormUIOnlineError,
  scormUIOnlineSuccess,
  setupOnlineScorm,
  storeScormItemQueuedState,
  storeScormItemSyncState,
} from '../actions';
import { FLAGS, ONLINE_SAVING_DELAY } from '../constants';
import { isQueuedSelector, scormItemByPropsSelector } from '../selectors';
import { playedStepOf } from './onlineReports';
import { saveAndMoveOn } from './saving';
import { syncUnsentValues } from './sync';

const GIVE_UP_COUNT = 5;
const SENDING_TIME_LIMIT = 10_000;

/** Whether offline values or an earlier visit's last reports still wait for the server. */
const isWaitingSelector = (state: RootState, stepId: Id) =>
  isQueuedSelector(state, { stepId }) ||
  ownEntriesSelector(state).some(entry => playedStepOf(entry) === String(stepId));

function* untilSent(stepId: Id): Saga {
  while (yield* select(isWaitingSelector, stepId)) {
    // Makes the queue start again with the open step's results, even if they have just failed.
    if (yield* select(isConnectedSelector)) yield* put(goOnline());
    yield* take([leaveQueue.type, storeScormItemQueuedState.type]);
  }
}

const isSyncingSelector = (state: RootState, stepId: Id) =>
  Boolean(scormItemByPropsSelector(state, { stepId })?.isSyncing);

/** A slow synchronisation would arrive under the open page, so this waits for its end, and for a retry if it fails. */
function* untilGivenUp(stepId: Id): Saga {
  yield* delay(SENDING_TIME_LIMIT);
  if (!(yield* select(isSyncingSelector, stepId))) return;
  while (yield* select(isSyncingSelector, stepId)) yield* take(storeScormItemSyncState);
  yield* delay(SENDING_TIME_LIMIT);
}

/** The online page starts from the server's values, and its first report replaces those still queued. */
function* sendQueuedValuesFirst(stepId: Id): Saga {
  if (!(yield* select(isConnectedSelector))) return;
  yield* syncUnsentValues(stepId);
  yield* race({ sent: untilSent(stepId), late: untilGivenUp(stepId) });
}

export function* setupOnlineScormSaga({ payload }: ReturnType<typeof setupOnlineScorm>): Saga {
  yield* put(storeFlag(FLAGS.onlineSaving, false));
  yield* sendQueuedValuesFirst(payload.stepId);
  payload.onReady?.();
}

export function* saveOnlineProgressSaga({ payload }: ReturnType<typeof saveOnlineProgress>): Saga {
  const { callback, trainingId, stepId, mode } = payload;
  yield* saveAndMoveOn(FLAGS.onlineSaving, ONLINE_SAVING_DELAY, callback);
  if (!(yield* select(isConnectedSelector))) return;
  yield* put(refreshScormDownload(stepId));
  if (mode === STEP_MODE_TRAINING) yield* put(refreshTraining(trainingId, { silent: true }));
}

const WATCHED = [
  setupOnlineScorm,
  scormUIOnlineError,
  scormUIOnlineSuccess,
  saveOnlineProgress,
  saveOnlineProgressSkipped,
];

/** Closes the online player when its results keep failing to reach the server. */
export function* giveUpWatcher(): Saga {
  let watch: { errors: number; isOnTop: () => boolean; onGiveUp?: () => void } | undefined;
  while (true) {
    const action = yield* take(WATCHED.map(({ type }) => type));
    if (setupOnlineScorm.match(action)) {
      watch = { errors: watch?.errors ?? 0, isOnTop: rememberRoute(), onGiveUp: action.payload.onGiveUp };
    } else if (scormUIOnlineSuccess.match(action)) {
      if (watch) watch.errors = 0;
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
