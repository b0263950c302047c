import { createAction, createReducer, type Middleware, type UnknownAction } from '@reduxjs/toolkit';

import type { QueueableAction } from '#/core/store/sagaFactories';

type QueuedAction = UnknownAction & QueueableAction;

export const goOnline = createAction('offlineQueue/online', () => ({ payload: {} }));
export const goOffline = createAction('offlineQueue/offline', () => ({ payload: {} }));
const keepCopy = createAction('offlineQueue/keep-copy', (copy: QueuedAction) => ({ payload: { copy } }));
const dropFirstCopy = createAction('offlineQueue/drop-first-copy', () => ({ payload: {} }));

type OfflineQueueState = { isOnline: boolean; queue: QueuedAction[] };

const initialState: OfflineQueueState = { isOnline: true, queue: [] };

export const offlineQueueReducer = createReducer(initialState, builder => {
  builder
    .addCase(goOnline, state => {
      state.isOnline = true;
    })
    .addCase(goOffline, state => {
      state.isOnline = false;
    })
    .addCase(keepCopy, (state, { payload }) => {
      state.queue.push(payload.copy);
    })
    .addCase(dropFirstCopy, state => {
      state.queue.shift();
    });
});

const isQueueable = (action: unknown): action is QueuedAction =>
  typeof action === 'object' && action !== null && 'type' in action && 'meta' in action;

/**
 * While offline, keeps a copy of every action marked `meta.queueIfOffline` and lets the action itself go
 * on; once online, dispatches the copies in order, marked `meta.skipOptimist`.
 */
export const offlineQueueMiddleware: Middleware<object, { offlineQueue: OfflineQueueState }> =
  ({ dispatch, getState }) =>
  next =>
  action => {
    if (isQueueable(action) && action.meta?.queueIfOffline && !action.meta.skipOptimist) {
      if (!getState().offlineQueue.isOnline) next(keepCopy(action));
    }
    const result = next(action);

    if (goOnline.match(action)) {
      // Each copy leaves the queue before it is dispatched: an action that fails is not repeated for ever.
      let copy = getState().offlineQueue.queue[0];
      while (copy && getState().offlineQueue.isOnline) {
        next(dropFirstCopy());
        dispatch({ ...copy, meta: { ...copy.meta, skipOptimist: true } });
        copy = getState().offlineQueue.queue[0];
      }
    }
    return result;
  };
