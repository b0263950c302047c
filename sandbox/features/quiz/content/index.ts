import type { Step } from '../../learning/types';
import type { Questionnaire } from '../types';
import { exams } from './exams';
import { generalQuiz, quizzes } from './quizzes';
import { generalSurvey, surveys } from './surveys';
import { tentQuizzes } from './tents';

const questionnaires: Partial<Record<number, Questionnaire>> = {
  ...tentQuizzes,
  ...quizzes,
  ...exams,
  ...surveys,
};

/** Steps of trainings that other features define get general questions. */
export const questionnaireOf = ({ id, kind }: Step) =>
  questionnaires[id] ?? (kind === 'survey' ? generalSurvey : generalQuiz);
