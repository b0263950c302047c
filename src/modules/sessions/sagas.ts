import type { WatcherList } from '#/core/store/effects';

export const sessionsSaga: WatcherList = [];
export const upcomingSessionsSagas: WatcherList = [];
