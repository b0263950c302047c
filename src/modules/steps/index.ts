export { stepCommentsReducer } from './comments/reducer';
export { stepCommentsSaga } from './comments/sagas';
export { removeDownloadedSteps } from './downloads/removeDownloadedSteps';
export { fileUploadStepSaga } from './fileUpload/sagas';
export { STEP_FLAGS } from './constants';
export { documentDownloadSagas, stepSagas } from './sagas';
export { initStepTracking } from './tracking/actions';
export { trackingReducer } from './tracking/reducer';
export { stepTrackingSaga } from './tracking/sagas';
