import type { WatcherList } from '#/core/store/effects';

export const newsSaga: WatcherList = [];
