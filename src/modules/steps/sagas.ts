import type { WatcherList } from '#/core/store/effects';

export const stepSagas: WatcherList = [];
export const stepCommentsSaga: WatcherList = [];
export const stepTrackingSaga: WatcherList = [];
export const documentDownloadSagas: WatcherList = [];
export const fileUploadStepSaga: WatcherList = [];
