export { evaluationsReducer } from './reducer';
export { evaluationsSagas } from './sagas';
