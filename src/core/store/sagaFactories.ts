import { createAction } from '@reduxjs/toolkit';

import { isConnectedSelector } from '#/core/store/connection';
import { call, put, type Saga, select } from '#/core/store/effects';
import {
  addEntry,
  createEntry,
  hasQueuedEntriesSelector,
  type QueueableAction,
  stepOf,
} from '#/core/store/offlineQueue';
import { tryEntry } from '#/core/store/offlineReplay';

/** Creates an action creator whose type is namespaced by screen. */
export const actionGenerator = <Payload extends object>(type: string, screen: string) =>
  createAction(`${type}:${screen}`, (payload: Partial<Payload> = {}) => ({ payload }));

type QueueSaga<A> = (action: A) => Saga<unknown>;

function* runReplay<A extends QueueableAction>(saga: QueueSaga<A>, action: A, retries: boolean): Saga {
  const entryId = action.meta?.entryId;
  yield* entryId ? tryEntry(action, entryId, saga(action), retries) : saga(action);
}

/**
 * Skips the saga while offline, unless `onlyOnline` is false. An action marked `meta.queueIfOffline` is
 * replayed once when the device is online again. Returning `NO_VERDICT` from that run pauses the replay.
 */
export const offlineSagaGenerator = <A extends QueueableAction>(saga: QueueSaga<A>, onlyOnline = true) =>
  function* offlineAwareSaga(action: A): Saga {
    if (action.meta?.skipOptimist) yield* runReplay(saga, action, false);
    else if (!onlyOnline || (yield* select(isConnectedSelector))) yield* saga(action);
  };

/**
 * For a write that is sent at once: keeps a copy of the action queued while the saga runs, so that it is replayed
 * if the app is killed meanwhile. The copy stays queued if the saga returns `NO_VERDICT`.
 */
export function* withQueuedCopy(action: QueueableAction, saga: Saga<unknown>): Saga {
  const entry = yield* select(createEntry, action);
  function* queueAndRun() {
    yield* put(addEntry(entry));
    return yield* saga;
  }
  yield* call(tryEntry, entry, entry.meta.entryId, queueAndRun(), true);
}

/** Queues the action before its first try, so that neither a failure nor a killed app loses it. */
function* sendThroughQueue<A extends QueueableAction>(saga: QueueSaga<A>, action: A): Saga {
  const mustWait =
    !(yield* select(isConnectedSelector)) || (yield* select(hasQueuedEntriesSelector, stepOf(action)));
  const entry = yield* select(createEntry, action);
  if (mustWait) {
    yield* put(addEntry(entry));
    return;
  }
  function* queueAndSend() {
    yield* put(addEntry(entry));
    return yield* saga({ ...action, meta: entry.meta });
  }
  yield* tryEntry(entry, entry.meta.entryId, queueAndSend(), true);
}

/**
 * Like `offlineSagaGenerator`, for actions that carry a learner's results: the entry stays queued and is
 * retried for as long as the saga returns `NO_VERDICT`. An action dispatched online is queued too, and waits
 * behind its step's entries.
 */
export const resultSagaGenerator = <A extends QueueableAction>(saga: QueueSaga<A>) =>
  function* resultSaga(action: A): Saga {
    if (action.meta?.skipOptimist) yield* runReplay(saga, action, true);
    else if (!action.meta?.entryId) yield* sendThroughQueue(saga, action);
  };

/**
 * Like `resultSagaGenerator`, but the saga also runs at once for a new action, even offline, and manages the
 * action's entry itself.
 */
export const immediateResultSagaGenerator = <A extends QueueableAction>(saga: QueueSaga<A>) =>
  function* immediateResultSaga(action: A): Saga {
    if (action.meta?.skipOptimist) yield* runReplay(saga, action, true);
    else yield* saga(action);
  };
