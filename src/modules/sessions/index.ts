export { sessionsReducer, upcomingSessionsReducer } from './reducer';
export { sessionsSaga } from './sagas/moduleSessions';
export { upcomingSessionsSagas } from './sagas/upcomingSessions';
