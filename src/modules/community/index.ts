export { closeSocketIO, initSocketIO } from './actions';
export { getRoleNameById } from './utils';
export { communityNavigationReducer } from './navReducer';
export { communityReducer } from './reducer';
export { communityNavigationSaga, communitySaga, receiveDirectMessage, socketIoSaga } from './sagas';
export { hasAccessToCommunitySelector, totalUnreadMessagesCountToDisplaySelector } from './selectors/records';
