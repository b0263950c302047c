export { sessionsReducer, upcomingSessionsReducer } from './reducer';
export { sessionsSaga, upcomingSessionsSagas } from './sagas';
