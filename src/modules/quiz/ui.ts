export {
  ExamStepBodyContainer,
  QuizStepBodyContainer,
  RandomQuizStepBodyContainer,
} from './bodies/QuizStepBody';
export { SurveyStepBodyContainer } from './bodies/SurveyStepBody';
