export { examSagas } from './sagas';
export { isUploadingSelector } from './selectors';
