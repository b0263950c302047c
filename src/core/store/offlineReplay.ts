import { createAction } from '@reduxjs/toolkit';

import { storeProfile } from '#/core/profile/profileActions';
import { clearStore } from '#/core/session/authActions';
import { delay, put, race, type Saga, select, take } from '#/core/store/effects';
import {
  addEntry,
  goOffline,
  goOnline,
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
    if (hasVerdict || !retries) yield* put(leaveQueue(action));
    yield* put(tryEnded(entryId, hasVerdict));
    runningEntries.delete(entryId);
  }
}

const sendableEntriesSelector = (state: RootState) => {
  const { offlineQueue, connection, authentication } = state;
  if (!offlineQueue.isOnline || !connection.isConnected || !authentication.accessToken) return [];
  const entries = ownEntriesSelector(state);
  const busySteps = new Set(entries.filter(({ meta }) => runningEntries.has(meta.entryId)).map(stepOf));
  return entries.filter(entry => !busySteps.has(stepOf(entry)));
};

/** Dispatches the entry and waits for its saga. Returns false if there was no verdict. */
function* replay(entry: QueueEntry): Saga<boolean> {
  const { type, payload, meta } = entry;
  yield* put({ type, payload, meta: { ...meta, skipOptimist: true } });
  if (!runningEntries.has(meta.entryId)) {
    // No saga handles this action any more, for example after an update.
    yield* put(leaveQueue(entry));
    return true;
  }
  while (true) {
    const { payload: ended } = yield* take(tryEnded);
    if (ended.entryId === meta.entryId) return ended.hasVerdict;
  }
}

/** Ends when an entry can be sent because its step's earlier result, which was sent online, has its verdict. */
function* untilEntryIsDue(isDue: (entry: QueueEntry) => boolean): Saga {
  while (true) {
    const { payload } = yield* take(tryEnded);
    if (payload.hasVerdict && (yield* select(sendableEntriesSelector)).some(isDue)) return;
  }
}

/** Returns false if a change of connection or learner interrupted the backoff. */
function* pause(failures: number, isDue: (entry: QueueEntry) => boolean = () => false): Saga<boolean> {
  const { interrupted } = yield* race({
    elapsed: delay(Math.min(FIRST_PAUSE * 2 ** (failures - 1), LONGEST_PAUSE)),
    due: untilEntryIsDue(isDue),
    interrupted: take([goOnline.type, goOffline.type, clearStore.type]),
  });
  return !interrupted;
}

function* sendEntries(): Saga {
  let failures = 0;
  // An entry without a verdict is retried after the others, so it cannot block them. A result holds
  // back its step. A one-try entry holds back only its type: pings go to a host that may be down on its own.
  const deferred = new Set<string>();
  const isDue = (entry: QueueEntry) => !deferred.has(stepOf(entry)) && !deferred.has(entry.type);
  while (true) {
    const entries = yield* select(sendableEntriesSelector);
    if (!entries.some(isDue)) deferred.clear();
    const next = entries.find(isDue);
    if (!next) return;

    if (yield* replay(next)) {
      failures = 0;
      continue;
    }
    failures += 1;
    const isKept = (yield* select(ownEntriesSelector)).some(({ meta }) => meta.entryId === next.meta.entryId);
    deferred.add(isKept ? stepOf(next) : next.type);
    if (!(yield* pause(failures, isDue))) {
      failures = 0;
      deferred.clear();
    }
  }
}

/** Sends the signed-in learner's entries one at a time, in order, while the device is online. */
export function* replayOfflineQueue(): Saga {
  while (true) {
    // The profile identifies the entries' owner, and may load after the device comes online.
    const action = yield* take([goOnline.type, addEntry.type, tryEnded.type, storeProfile.type]);
    if (tryEnded.match(action) && !action.payload.hasVerdict) yield* pause(1);
    yield* sendEntries();
  }
}
