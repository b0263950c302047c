export { disablePushToken, refreshPushToken, sendPushToken } from './actions';
export { NotificationHandler } from './components/NotificationHandler';
export { pushReducer } from './reducer';
export { pushSaga } from './sagas';
export { pushTokenSelector } from './selectors';
