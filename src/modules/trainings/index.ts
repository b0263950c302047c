export { trainingsSagas, trainingElementNavigationSaga } from './sagas';
export { getTrainingViewDetails, updateTrainingViewDetails } from './sagas/training';
