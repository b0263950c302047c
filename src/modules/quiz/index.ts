export { quizAnswersReducer } from './reducer';
export { examSagas } from './sagas';
