export { getDefaultFiltersValue } from './filters';
export { catalogReducer } from './reducer';
export { reviewsReducer } from './reviews/reducer';
export { reviewsSaga } from './reviews/sagas';
export { catalogSaga } from './sagas';
export { trainingHeadingGenerator } from './selectors/training';
export { useTrainingData } from './selectors/useTrainingData';
