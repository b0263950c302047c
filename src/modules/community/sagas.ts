import type { WatcherList } from '#/core/store/effects';

export const communitySaga: WatcherList = [];
export const communityNavigationSaga: WatcherList = [];
export const socketIoSaga: WatcherList = [];
