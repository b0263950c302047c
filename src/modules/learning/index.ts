export * from './answers/actions';
export {
  buildInitialAnswers,
  getInitialAnswer,
  isAnswerRight,
  isQuestionAnswerable,
  isQuestionAnswered,
} from './answers/answerHelpers';
export type * from './answers/answerTypes';
export * from './answers/constants';
export type { PostedAnswer } from './answers/formatters';
export type * from './answers/questionTypes';
export { quizAnswersReducer } from './answers/reducer';
export * from './answers/selectors';
export * from './answers/viewSelectors';
export * from './modules/actions';
export { getSessionIcon } from './modules/formatters';
export { modulesReducer } from './modules/reducer';
// A namespace, because four of these share their names with the step selectors.
export * as moduleSelectors from './modules/selectors';
export type * from './modules/types';
export { formatNav, goToNextElement, goToPreviousElement, type NavResponse } from './navigation';
export * from './rankings';
export * from './steps/actions';
export * from './steps/constants';
export { formatStepContent, type StepContentResponse } from './steps/formatters';
export * from './steps/playerSelectors';
export * from './steps/quizSelectors';
export { stepsReducer } from './steps/reducer';
export * from './steps/selectors';
export type * from './steps/types';
export * from './trainings/actions';
export { formatTrainingFinished, type TrainingFinishedResponse } from './trainings/endFormatters';
export * from './trainings/formatters';
export * from './trainings/listSelectors';
export { trainingsReducer } from './trainings/reducer';
export * from './trainings/selectors';
export type * from './trainings/types';
export type * from './types';
