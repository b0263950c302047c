export { trainingsSagas, trainingElementNavigationSaga } from './sagas';
export { getTrainingViewDetails } from './sagas/training';
