import { createReducer } from '@reduxjs/toolkit';

import { deepMerge } from '#/core/store/deepMerge';
import type { ById } from '#/modules/learning';

import { storeSessions, storeUpcomingSessions } from './actions';
import type { ClassroomSession, UpcomingSession } from './formatters';

type SessionsState = { items: ById<ClassroomSession> };
type UpcomingSessionsState = { lastFetchDate: number | null; list: number[]; items: ById<UpcomingSession> };

export const sessionsReducer = createReducer<SessionsState>({ items: {} }, builder =>
  builder.addCase(storeSessions, (state, { payload }) => {
    state.items = deepMerge(state.items, payload.items);
  }),
);

export const upcomingSessionsReducer = createReducer<UpcomingSessionsState>(
  { lastFetchDate: null, list: [], items: {} },
  builder =>
    builder.addCase(storeUpcomingSessions, (_, { payload, meta }) => ({
      ...payload,
      lastFetchDate: meta.fetchDate,
    })),
);
