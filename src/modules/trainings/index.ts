export { trainingsSagas, trainingElementNavigationSaga } from './sagas';
export { fetchAndStoreTraining, getTrainingViewDetails } from './sagas/training';
