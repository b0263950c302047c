export { resetProgressScormSync, resetScorm, sendOfflineInfoToServer, storeScormData } from './actions';
export { hasUnsentValues } from './formatters';
export { importScormZip } from './packageFiles';
export { scormReducer } from './reducer';
export { scormSagas } from './sagas';
export { fetchScormData } from './sagas/downloadedCopy';
