export { trainingsReducer, rankingsReducer } from './reducer';
export { trainingsSagas, trainingElementNavigationSaga } from './sagas';
