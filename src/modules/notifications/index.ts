export { notificationsReducer } from './reducer';
export { notificationsSaga } from './sagas';
