import { createAction } from '@reduxjs/toolkit';

import { storeProfile } from '#/core/profile/profileActions';
import { clearStore } from '#/core/session/authActions';
import { all, delay, put, race, type Saga, select, take } from '#/core/store/effects';
import {
  addEntry,
  concernsStep,
  goOffline,
  goOnline,
  isPing,
  leaveQueue,
  ownEntriesSelector,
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

/** The entries whose saga is running. Not in the store, because it must not survive a restart. */
const runningEntries = new Set<string>();

/** The steps, and the types of one-try entries, whose last try got no verdict. The latest failure comes last. */
const failing = new Set<string>();

/** Runs the saga of a queued action. The entry is removed afterwards, unless it is to be retried. */
export function* tryEntry(
  action: QueueableAction,
  entryId: string,
  saga: Saga<unknown>,
  retries: boolean,
): Saga {
  runningEntries.add(entryId);
  let hasVerdict = true;
  try {
    hasVerdict = (yield* saga) !== NO_VERDICT;
  } finally {
    const key = retries ? stepOf(action) : action.type;
    failing.delete(key);
    if (!hasVerdict) failing.add(key);
    if (hasVerdict || !retries) yield* put(leaveQueue(action));
    yield* put(tryEnded(entryId, hasVerdict));
    runningEntries.delete(entryId);
  }
}

const isRunning = ({ meta }: QueueEntry) => runningEntries.has(meta.entryId);
const isFailing = (entry: QueueEntry) => failing.has(stepOf(entry)) || failing.has(entry.type);

type EntriesSelector = (state: RootState) => QueueEntry[];

/** The learner's entries, or none while nothing can be sent. */
const onlineEntriesSelector: EntriesSelector = state => {
  const { offlineQueue, connection, authentication } = state;
  const canSend = offlineQueue.isOnline && connection.isConnected && authentication.accessToken;
  return canSend ? ownEntriesSelector(state) : [];
};

/**
 * All entries but pings, in the order to send them. Those of the open step go first, because an online SCORM page
 * replaces what arrives later. Failing ones are retried in turn after the others, so that they cannot block them.
 */
const sendableResultsSelector: EntriesSelector = state => {
  const results = onlineEntriesSelector(state).filter(entry => !isPing(entry));
  const busySteps = new Set(results.filter(isRunning).map(stepOf));
  const failures = [...failing];
  const rankOf = (entry: QueueEntry) => {
    if (!isFailing(entry)) return concernsStep(entry, state.tracking.openStepId) ? -2 : -1;
    return Math.max(failures.indexOf(stepOf(entry)), failures.indexOf(entry.type));
  };
  return results
    .filter(entry => !busySteps.has(stepOf(entry)))
    .sort((first, second) => rankOf(first) - rankOf(second));
};

/** An hour on a step leaves 360 pings. They wait for all results except failing ones. */
const sendablePingsSelector: EntriesSelector = state => {
  const entries = onlineEntriesSelector(state);
  const canStart = entries.every(entry => isPing(entry) || isFailing(entry));
  return canStart ? entries.filter(entry => isPing(entry) && !isRunning(entry)) : [];
};

/** Dispatches the entry, or drops it if no saga handles it any more, for example after an update. */
function* replay(entry: QueueEntry): Saga {
  const { type, payload, meta } = entry;
  yield* put({ type, payload, meta: { ...meta, skipOptimist: true } });
  if (isRunning(entry)) return;
  yield* put(leaveQueue(entry));
  yield* put(tryEnded(meta.entryId, true));
}

/** Returns false if there was no verdict. */
function* untilTried(entry: QueueEntry): Saga<boolean> {
  while (isRunning(entry)) {
    const { payload } = yield* take(tryEnded);
    if (payload.entryId === entry.meta.entryId) return payload.hasVerdict;
  }
  return true;
}

/** Waits until there may be something to send. Returns false if that is an entry which has just failed. */
function* untilChanged(): Saga<boolean> {
  // The profile identifies the entries' owner, and may load after the device comes online.
  const action = yield* take([addEntry.type, tryEnded.type, storeProfile.type]);
  if (!tryEnded.match(action) || action.payload.hasVerdict) return true;
  const { entryId } = action.payload;
  return !(yield* select(ownEntriesSelector)).some(({ meta }) => meta.entryId === entryId);
}

/** Ends when an entry can be sent because its step's earlier result, which was sent online, has its verdict. */
function* untilEntryIsDue(sendableSelector: EntriesSelector): Saga {
  while (true) {
    const { payload } = yield* take(tryEnded);
    if (payload.hasVerdict && !(yield* select(sendableSelector)).every(isFailing)) return;
  }
}

/** Sends one entry at a time, with a pause after each failure. */
function* sendEntries(sendableSelector: EntriesSelector): Saga {
  let failures = 0;
  function* untilNextTry(tried?: QueueEntry): Saga {
    const hasVerdict = yield* tried ? untilTried(tried) : untilChanged();
    failures = hasVerdict ? 0 : failures + 1;
    if (hasVerdict) return;
    const pause = Math.min(FIRST_PAUSE * 2 ** (failures - 1), LONGEST_PAUSE);
    yield* race({ elapsed: delay(pause), due: untilEntryIsDue(sendableSelector) });
  }
  while (true) {
    const [next] = yield* select(sendableSelector);
    if (next) yield* replay(next);
    // A change of connection or learner ends a pause, and the wait for a request that may take a minute to fail.
    const { restart } = yield* race({
      wait: untilNextTry(next),
      restart: take([goOnline.type, goOffline.type, clearStore.type]),
    });
    if (!restart) continue;
    failures = 0;
    failing.clear();
  }
}

/** Sends the signed-in learner's entries while the device is online: the results, and then the pings. */
export function* replayOfflineQueue(): Saga {
  yield* all([sendEntries(sendableResultsSelector), sendEntries(sendablePingsSelector)]);
}
