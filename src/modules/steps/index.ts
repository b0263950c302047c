export { stepCommentsReducer, trackingReducer } from './reducer';
export { removeDownloadedSteps } from './removeDownloadedSteps';
export {
  stepSagas,
  stepCommentsSaga,
  stepTrackingSaga,
  documentDownloadSagas,
  fileUploadStepSaga,
} from './sagas';
