import {
  type Action,
  createAction,
  createReducer,
  createSelector,
  isAction,
  type Middleware,
  nanoid,
  original,
} from '@reduxjs/toolkit';

import type { Id } from '#/core/api/values';
import { isRecord } from '#/core/records';
import { noPayload } from '#/core/store/noPayload';
import type { RootState } from '#/core/store/state';

export type QueueableAction = Action & {
  payload?: unknown;
  /** `skipOptimist` marks a replay. `entryId` is set by the queue and links an action to its entry. */
  meta?: { queueIfOffline?: boolean; skipOptimist?: boolean; entryId?: string };
};

/** `userId` is null if the action was queued before the profile was known. */
type Owner = { company: string; userId: Id | null };

export type QueueEntry = QueueableAction & { meta: { entryId: string }; owner: Owner };

export const goOnline = createAction('offlineQueue/online', noPayload);
export const goOffline = createAction('offlineQueue/offline', noPayload);
export const addEntry = createAction('offlineQueue/add-entry', (entry: QueueEntry) => ({
  payload: { entry },
}));

/** Dispatched before a sign-out that the learner didn't choose: their next sign-in continues with `unsentWork`. */
export const keepUnsentWork = createAction('offlineQueue/keep-unsent-work', (isKept = true) => ({
  payload: { isKept },
}));

/** Removes the action's entry, if it has one, without waiting for its saga to end. */
export const leaveQueue = createAction('offlineQueue/leave', (action: QueueableAction) => ({
  payload: { entryId: action.meta?.entryId },
}));

/** A signed-out learner's entries, and the fields of other slices that sending them needs. */
type UnsentWork = {
  queue: QueueEntry[];
  slices: object;
  /** Of unfinished attempts, by step id. Earlier versions didn't keep them. */
  answers?: object;
};

type OfflineQueueState = {
  isOnline: boolean;
  queue: QueueEntry[];
  /** The next `CLEAR_STORE` moves the learner's work to `unsentWork`. */
  isWorkKept?: boolean;
  /** By company and user id. */
  unsentWork?: Record<string, UnsentWork>;
};

const initialState: OfflineQueueState = { isOnline: true, queue: [] };

export const offlineQueueReducer = createReducer(initialState, builder => {
  builder
    .addCase(goOnline, state => {
      state.isOnline = true;
    })
    .addCase(goOffline, state => {
      state.isOnline = false;
    })
    .addCase(addEntry, (state, { payload }) => {
      state.queue.push(payload.entry);
    })
    .addCase(keepUnsentWork, (state, { payload }) => {
      state.isWorkKept = payload.isKept;
    })
    .addCase(leaveQueue, (state, { payload }) => {
      // Removing it from the draft would make Immer copy every entry.
      const { queue } = original(state) ?? state;
      const others = queue.filter(({ meta }) => meta.entryId !== payload.entryId);
      if (others.length < queue.length) state.queue = others;
    });
});

const currentOwner = ({ authentication, profile }: RootState): Owner => ({
  company: `${authentication.server}/${authentication.subdomain}`,
  userId: profile.id ?? null,
});

export const createEntry = (state: RootState, action: QueueableAction): QueueEntry => ({
  ...action,
  meta: { ...action.meta, entryId: nanoid() },
  owner: currentOwner(state),
});

/** Earlier versions queued plain actions. They belong to the learner whose state they were stored with. */
export const withUpgradedEntries = (state: RootState): RootState => {
  const { queue } = state.offlineQueue;
  if (queue.every(entry => entry.owner)) return state;
  const upgraded = queue.map(entry => (entry.owner ? entry : createEntry(state, entry)));
  return { ...state, offlineQueue: { ...state.offlineQueue, queue: upgraded } };
};

/** The entries that the current learner queued, oldest first. */
export const ownEntriesSelector = createSelector(
  [
    (state: RootState) => state.offlineQueue.queue,
    (state: RootState) => currentOwner(state).company,
    (state: RootState) => currentOwner(state).userId,
  ],
  (queue, company, userId) =>
    queue.filter(
      ({ owner }) =>
        owner.company === company && (owner.userId === null || `${owner.userId}` === `${userId}`),
    ),
);

/** Records that a step was opened, or its media played or paused. */
export const ACTIVITY_TYPE = 'SEND_STEP_DATA';
/** A session-time ping is queued for every ten seconds on a step. */
export const PING_TYPE = 'UPDATE_SESSION_TIME';

/** Whether the entry only tracks what the learner did. Such entries get one try, after all results. */
export const isTracking = ({ type }: QueueableAction) => type === ACTIVITY_TYPE || type === PING_TYPE;

/**
 * Results keep their order per step; activity records and pings keep theirs among themselves. Ids are compared as text
 * because notifications deliver them so.
 */
export const stepOf = ({ type, payload }: QueueableAction) => {
  if (isTracking({ type })) return type;
  return isRecord(payload) && 'stepId' in payload ? String(payload.stepId) : '';
};

/** Whether the entry is about the step. SCORM values name theirs differently, so as not to hold its results back. */
export const concernsStep = ({ payload }: QueueableAction, stepId: Id | undefined) =>
  isRecord(payload) && [payload.stepId, payload.playedStepId].some(id => Number(id) === Number(stepId));

/** Whether the step has entries in the queue, optionally only of one action type. */
export const hasQueuedEntriesSelector = (state: RootState, stepId: Id, type?: string) =>
  ownEntriesSelector(state).some(
    entry => (type === undefined || entry.type === type) && stepOf(entry) === String(stepId),
  );

const needsCopy = ({ meta }: QueueableAction) => meta?.queueIfOffline && !meta.skipOptimist;

/**
 * While offline, queues a copy of every action marked `meta.queueIfOffline` and passes the action on.
 * `replayOfflineQueue` sends the copies later.
 */
export const offlineQueueMiddleware: Middleware<object, RootState> =
  ({ getState }) =>
  next =>
  action => {
    if (!isAction(action) || !needsCopy(action) || getState().offlineQueue.isOnline) return next(action);
    const entry = createEntry(getState(), action);
    next(addEntry(entry));
    return next({ ...action, meta: entry.meta });
  };
