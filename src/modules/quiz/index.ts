export { examSagas } from './sagas';
export { isAttemptUnfinishedSelector, isUploadingSelector } from './selectors';
