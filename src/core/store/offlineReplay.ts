import { createAction } from '@reduxjs/toolkit';

import { storeCompanyInfos } from '#/core/company/companyInfos';
import { storeProfile } from '#/core/profile/profileActions';
import { clearStore } from '#/core/session/authActions';
import { delay, put, race, type Saga, select, take } from '#/core/store/effects';
import {
  addEntry,
  concernsStep,
  goOffline,
  goOnline,
  isTracking,
  leaveQueue,
  ownEntriesSelector,
  PING_TYPE,
  type QueueableAction,
  type QueueEntry,
  stepOf,
} from '#/core/store/offlineQueue';
import type { RootState } from '#/core/store/state';

/** Returned by a saga whose request got no verdict from the server; see `isVerdict`. */
export const NO_VERDICT = 'no verdict';

const FIRST_PAUSE = 2000;
const LONGEST_PAUSE = 300_000;

const tryEnded = createAction('offlineQueue/try-ended', (entryId: string, hasVerdict: boolean) => ({
  payload: { entryId, hasVerdict },
}));

/**
 * The entries that are being sent, and whether a saga has taken them. Not in the store, because it must not survive a
 * restart.
 */
const runningEntries = new Map<string, boolean>();

/** Runs the saga of a queued action. The entry is removed afterwards, unless it is to be retried. */
export function* tryEntry(
  action: QueueableAction,
  entryId: string,
  saga: Saga<unknown>,
  retries: boolean,
): Saga {
  runningEntries.set(entryId, true);
  let hasVerdict = true;
  try {
    hasVerdict = (yield* saga) !== NO_VERDICT;
  } finally {
    if (hasVerdict || !retries) yield* put(leaveQueue(action));
    yield* put(tryEnded(entryId, hasVerdict));
    runningEntries.delete(entryId);
  }
}

/**
 * In the order to send them. The open step's results go first, because an online SCORM page replaces what arrives
 * after it was opened. Pings go last: an hour on a step leaves 360 of them.
 */
const sendableEntriesSelector = (state: RootState) => {
  const { offlineQueue, connection, authentication, tracking } = state;
  if (!offlineQueue.isOnline || !connection.isConnected || !authentication.accessToken) return [];
  const entries = ownEntriesSelector(state);
  const busySteps = new Set(entries.filter(({ meta }) => runningEntries.has(meta.entryId)).map(stepOf));
  const rankOf = (entry: QueueEntry) => {
    if (isTracking(entry)) return entry.type === PING_TYPE ? 3 : 2;
    return concernsStep(entry, tracking.openStepId) ? 0 : 1;
  };
  return entries
    .filter(entry => !busySteps.has(stepOf(entry)))
    .sort((first, second) => rankOf(first) - rankOf(second));
};

/** Dispatches the entry and waits for its saga. Returns false if there was no verdict. */
function* replay(entry: QueueEntry): Saga<boolean> {
  const { type, payload, meta } = entry;
  // A reconnection can interrupt this before the action is dispatched, and must not send it twice.
  runningEntries.set(meta.entryId, false);
  yield* put({ type, payload, meta: { ...meta, skipOptimist: true } });
  if (!runningEntries.get(meta.entryId)) {
    // No saga handles this action any more, for example after an update.
    runningEntries.delete(meta.entryId);
    yield* put(leaveQueue(entry));
    return true;
  }
  while (true) {
    const { payload: ended } = yield* take(tryEnded);
    if (ended.entryId === meta.entryId) return ended.hasVerdict;
  }
}

/** Ends when a new entry can be sent, or one whose step's result was just sent online. */
function* untilEntryIsDue(isDue: (entry: QueueEntry) => boolean): Saga {
  while (true) {
    const action = yield* take([addEntry.type, tryEnded.type]);
    if (tryEnded.match(action) && !action.payload.hasVerdict) yield* delay(FIRST_PAUSE);
    if ((yield* select(sendableEntriesSelector)).some(isDue)) return;
  }
}

/** Sends one entry at a time until none is left. */
function* sendEntries(): Saga {
  let failures = 0;
  // An entry without a verdict is retried after the others, so it cannot block them. A result holds
  // back its step. A ping holds back only pings, because they go to a host that may be down on its own.
  const deferred = new Set<string>();
  const isDue = (entry: QueueEntry) => !deferred.has(stepOf(entry));
  // Until then, tracking entries are sent before failed results are retried. Otherwise a result that always fails
  // would block them.
  let retryTime = 0;
  const precedesRetries = (entry: QueueEntry) =>
    isDue(entry) && (!isTracking(entry) || performance.now() < retryTime);
  while (true) {
    const entries = yield* select(sendableEntriesSelector);
    if (!entries.some(precedesRetries)) deferred.clear();
    const next = entries.find(isDue);
    if (!next) return;

    const startTime = performance.now();
    if (yield* replay(next)) {
      failures = 0;
      continue;
    }
    failures += 1;
    deferred.add(stepOf(next));
    const pause = Math.min(FIRST_PAUSE * 2 ** (failures - 1), LONGEST_PAUSE);
    const tryTime = performance.now() - startTime;
    retryTime = performance.now() + 2 * pause + tryTime;
    yield* race({ elapsed: delay(pause), due: untilEntryIsDue(isDue) });
  }
}

function* watchQueue(): Saga {
  while (true) {
    yield* sendEntries();
    // The profile identifies the entries' owner, and may load after the device comes online. Together with the
    // company's settings, it also brings back the work of an earlier session.
    const action = yield* take([addEntry.type, tryEnded.type, storeProfile.type, storeCompanyInfos.type]);
    if (tryEnded.match(action) && !action.payload.hasVerdict) yield* delay(FIRST_PAUSE);
  }
}

/** Sends the signed-in learner's entries while the device is online. */
export function* replayOfflineQueue(): Saga {
  // A change of connection or learner ends a pause, and the wait for a request that may take a minute to fail.
  const changes = [goOnline.type, goOffline.type, clearStore.type];
  while (true) yield* race({ watching: watchQueue(), changed: take(changes) });
}
