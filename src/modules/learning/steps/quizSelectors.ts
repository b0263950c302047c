import { createSelector } from '@reduxjs/toolkit';

import { getOriginalQuestions } from '#/core/content/stepUtils';
import { DateUtils } from '#/core/dates/DateUtils';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { RootState } from '#/core/store/state';

import { STATE_CORRECTED, STATE_IN_PROGRESS } from '../answers/constants';
import type { QuizQuestion } from '../answers/questionTypes';
import type { ViewProps } from '../types';
import { STEP_EXAM, STEP_QUIZ, STEP_RANDOM_QUIZ } from './constants';
import { contentOfKindGenerator } from './selectors';
import type { QuestionsContent } from './types';

export type QuizStepSummary = {
  corrected: boolean;
  questionsNb: number;
  /** Not for exams. */
  questions?: QuizQuestion[];
  maxTries?: number;
  /** In minutes. */
  duration?: number;
  minimumscore?: number;
  /** In seconds; once corrected, as "hh:mm:ss". */
  timeSpent?: number | string;
  canShowCorrection: boolean;
  success: boolean;
  correctAnswersNb?: number;
  /** Undefined when the attempts are not limited. */
  tries?: number;
  canRetry?: boolean;
  lastScore?: number;
  pendingCorrection?: boolean;
};

export type SurveyStepSummary = { corrected: boolean; questionsNb: number; answersNb: number };

const contentSelector = contentOfKindGenerator('questions');

/** The server sends null or false for a value that is not set. */
const given = (value: number | false | null | undefined) =>
  value === false ? undefined : (value ?? undefined);

const summarize = (content: QuestionsContent) => ({
  corrected: Boolean(content.correction),
  questionsNb: content.questions?.length ?? 0,
  duration: given(content.timer),
  minimumscore: given(content.minimumscore),
  timeSpent: content.correction
    ? DateUtils.timeToHoursMinsSecsStr(content.timespent ?? 0)
    : (content.timespent ?? undefined),
  success: Boolean(content.success),
});

const getScore = ({ questions = [], result }: QuestionsContent) => ({
  correctAnswersNb: questions.filter(({ error }) => error !== true).length,
  lastScore: given(result),
});

const summarizeQuiz = (content: QuestionsContent): QuizStepSummary => {
  const { questions, remainingTest } = content;
  const limited = given(content.limited);
  const summary = {
    ...summarize(content),
    questions,
    maxTries: limited,
    canShowCorrection: Boolean(content.showcorrection),
  };
  if (!summary.corrected) return summary;
  return {
    ...summary,
    ...getScore(content),
    tries: limited === undefined ? undefined : limited - (remainingTest ?? 0),
    canRetry: limited === undefined || remainingTest !== 0,
  };
};

const summarizeExam = (content: QuestionsContent): QuizStepSummary => {
  const summary = { ...summarize(content), maxTries: 1, canShowCorrection: true };
  if (!summary.corrected) return summary;
  const { pendingCorrection = false } = content;
  return {
    ...summary,
    ...(!pendingCorrection && getScore(content)),
    tries: 1,
    canRetry: false,
    pendingCorrection,
  };
};

const summarizeSurvey = ({ correction, questions = [] }: QuestionsContent): SurveyStepSummary => ({
  corrected: Boolean(correction),
  questionsNb: questions.length,
  answersNb: questions.reduce(
    (sum, question) => sum + ('count' in question ? Number(question.count ?? 0) : 0),
    0,
  ),
});

export const quizStepGenerator = () =>
  createSelector([contentSelector], content => content && summarizeQuiz(content));

export const examStepGenerator = () =>
  createSelector([contentSelector], content => content && summarizeExam(content));

export const surveyStepGenerator = () =>
  createSelector([contentSelector], content => content && summarizeSurvey(content));

/** Reads the route parameters of the questions screen. */
export const questionsGenerator = () =>
  createSelector(
    [
      contentSelector,
      (_: RootState, props: ViewProps) => NavigationService.getParam<string>(props, 'state', ''),
    ],
    (content, questionState) =>
      questionState === STATE_IN_PROGRESS
        ? content && getOriginalQuestions(content)
        : content?.questions?.filter(({ questionType }) => questionType),
  );

/** Reads the route parameters of the questions screen. */
export const showQuestionsCorrectionGenerator = () => (state: RootState, props: ViewProps) => {
  if (NavigationService.getParam<string>(props, 'state', '') !== STATE_CORRECTED) return false;
  const stepType = NavigationService.getParam<string>(props, 'stepType', '');
  const isQuiz = stepType === STEP_QUIZ || stepType === STEP_RANDOM_QUIZ;
  return stepType === STEP_EXAM || (isQuiz && Boolean(contentSelector(state, props)?.showcorrection));
};
