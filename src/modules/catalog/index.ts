export { catalogReducer, reviewsReducer } from './reducer';
export { catalogSaga, reviewsSaga } from './sagas';
