export { resetProgressScormSync, resetScormById } from './actions';
export { scormReducer } from './reducer';
export { scormSagas } from './sagas';
