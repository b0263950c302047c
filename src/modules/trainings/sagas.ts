import type { WatcherList } from '#/core/store/effects';

export const trainingsSagas: WatcherList = [];
export const trainingElementNavigationSaga: WatcherList = [];
