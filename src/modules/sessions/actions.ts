import { createAction } from '@reduxjs/toolkit';

import type { SignatureParent } from '#/core/navigation/routes';
import { noPayload } from '#/core/store/noPayload';
import type { Id } from '#/modules/learning';

import type { ClassroomSession, UpcomingSession } from './formatters';

const forModule = (moduleId: number, navigationParams: SignatureParent) => ({
  payload: { moduleId, navigationParams },
});

export const fetchSessions = createAction('FETCH_SESSIONS', forModule);
export const refreshSessions = createAction('REFRESH_SESSIONS', forModule);

const forRegistration = (sessionId: Id, moduleId: number, trainingId: number) => ({
  payload: { sessionId, moduleId, trainingId },
});

export const subscribeSession = createAction('SUBSCRIBE_SESSION', forRegistration);
export const unsubscribeSession = createAction('UNSUBSCRIBE_SESSION', forRegistration);

export const addSessionToCalendar = createAction(
  'ADD_SESSION_TO_CALENDAR',
  (moduleId: number, sessionId: Id) => ({
    payload: { sessionId, moduleId },
  }),
);

export const storeSessions = createAction('STORE_SESSIONS', (items: Record<string, ClassroomSession>) => ({
  payload: { items },
}));

export const fetchUpcomingSessions = createAction('FETCH_UPCOMING_SESSIONS', noPayload);

/** With the id of an open session, its record is kept even if the new list lacks it. */
export const refreshUpcomingSessions = createAction(
  'REFRESH_UPCOMING_SESSIONS',
  (openSessionId?: Id, options?: { silent: boolean }) => ({ payload: { openSessionId, ...options } }),
);

export const addUpcomingSessionToCalendar = createAction(
  'ADD_UPCOMING_SESSIONS_TO_CALENDAR',
  (sessionId: Id) => ({
    payload: { sessionId },
  }),
);

export const storeUpcomingSessions = createAction(
  'STORE_UPCOMING_SESSIONS',
  (list: number[], items: Record<string, UpcomingSession>) => ({
    payload: { list, items },
    meta: { fetchDate: Date.now() },
  }),
);

export const checkPendingSignature = createAction(
  'CHECK_PENDING_SIGNATURE',
  (sessionId: Id, navigationParams: SignatureParent) => ({ payload: { sessionId, navigationParams } }),
);

/** For a page that was left open: looks for a signature without a loader. */
export const recheckSignature = createAction('RECHECK_SIGNATURE', (navigationParams: SignatureParent) => ({
  payload: { navigationParams },
}));

export const saveSignature = createAction(
  'SAVE_SIGNATURE',
  (
    signatureBase64: string,
    salt: string,
    sessionId: Id,
    sessionSubscriptionId: Id,
    period: Id,
    parentScreen: SignatureParent,
  ) => ({ payload: { signatureBase64, salt, sessionId, sessionSubscriptionId, period, parentScreen } }),
);
