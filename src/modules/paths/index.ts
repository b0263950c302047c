export { pathsReducer } from './reducer';
export { pathsSaga } from './sagas';
