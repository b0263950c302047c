export { newsReducer } from './reducer';
export { newsSaga } from './sagas';
