import { createReducer } from '@reduxjs/toolkit';

export const sessionsReducer = createReducer({}, () => {});
export const upcomingSessionsReducer = createReducer({}, () => {});
