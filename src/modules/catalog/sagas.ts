import type { WatcherList } from '#/core/store/effects';

export const catalogSaga: WatcherList = [];
export const reviewsSaga: WatcherList = [];
