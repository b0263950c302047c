export { TrainingHeader } from './components/TrainingHeader';
export { trainingsSagas, trainingElementNavigationSaga } from './sagas';
export { getTrainingViewDetails, updateTrainingViewDetails } from './sagas/training';
