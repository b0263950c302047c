export { resetProgressScormSync, resetScorm, storeScormData } from './actions';
export { ScormStepBody } from './components/ScormStepBody';
export { importScormZip } from './packageFiles';
export { scormReducer } from './reducer';
export { scormSagas } from './sagas';
export { fetchScormData } from './sagas/sync';
