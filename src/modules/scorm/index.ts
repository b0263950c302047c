export { resetProgressScormSync, resetScorm, storeScormData } from './actions';
export { importScormZip } from './packageFiles';
export { scormReducer } from './reducer';
export { scormSagas } from './sagas';
export { fetchScormData } from './sagas/downloadedCopy';
