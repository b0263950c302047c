export { refreshPushToken, sendPushToken } from './actions';
export { pushReducer } from './reducer';
export { pushSaga } from './sagas';
