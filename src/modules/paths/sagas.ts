import type { WatcherList } from '#/core/store/effects';

export const pathsSaga: WatcherList = [];
