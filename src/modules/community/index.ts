export { redirectUserToDM } from '#/core/navigation/communityRedirect';

export { closeSocketIO, initSocketIO } from './actions';
export { communityNavigationReducer, communityReducer } from './reducer';
export { communityNavigationSaga, communitySaga, socketIoSaga } from './sagas';
export { totalUnreadMessagesCountToDisplaySelector } from './selectors';
