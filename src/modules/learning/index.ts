export * from './actions';
export {
  modulesReducer,
  quizAnswersReducer,
  rankingsReducer,
  stepsReducer,
  trainingsReducer,
} from './reducer';
