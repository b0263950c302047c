export { evaluationsReducer } from './reducer';
export { evaluationsSagas, fetchPendingEvaluationsSilently } from './sagas';
export { pendingEvaluationsSelector } from './selectors';
