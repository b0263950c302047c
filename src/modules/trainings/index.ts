export { trainingsSagas, trainingElementNavigationSaga } from './sagas';
