import type { WatcherList } from '#/core/store/effects';

export const signupSettingsSaga: WatcherList = [];
