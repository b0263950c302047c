export { reviewsReducer } from './reducer';
export { reviewsSaga } from './sagas';
