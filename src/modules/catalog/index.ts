export { catalogReducer } from './reducer';
export { catalogSaga } from './sagas';
