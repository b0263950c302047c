export { resetProgressScormSync } from './actions';
export { scormReducer } from './reducer';
export { scormSagas } from './sagas';
