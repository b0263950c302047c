export { sessionsSaga } from './moduleSessions';
export { upcomingSessionsSagas } from './upcomingSessions';
