import { createSelector } from '@reduxjs/toolkit';

import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import type { RootState } from '#/core/store/state';

import { RATINGS, TYPE_OPEN_QUESTION, TYPE_POLL, TYPE_RATING } from './constants';
import type { EvaluationAnswer, EvaluationQuestion } from './types';

type EvaluationProps = { evaluationId: number };
type PositionProps = EvaluationProps & { position: number };
type AnswerProps = EvaluationProps & { id: number; type: string };

const NO_QUESTIONS: EvaluationQuestion[] = [];

const INITIAL_VALUES = new Map<string, EvaluationAnswer>([
  [TYPE_RATING, 0],
  [TYPE_POLL, ''],
  [TYPE_OPEN_QUESTION, ''],
]);

/** Undefined for a type that the app doesn't know. */
const getInitialValue = (type: string) => INITIAL_VALUES.get(type);

const evaluationSelector = (state: RootState, evaluationId: number) => state.evaluations.items[evaluationId];

const evaluationByPropsSelector = (state: RootState, { evaluationId }: EvaluationProps) =>
  evaluationSelector(state, evaluationId);

const questionsSelector = (state: RootState, props: EvaluationProps) =>
  evaluationByPropsSelector(state, props)?.questions ?? NO_QUESTIONS;

const evaluationQuestionSelector = (state: RootState, props: PositionProps) =>
  questionsSelector(state, props)[props.position];

const answersEvaluationSelector = (state: RootState, { evaluationId }: EvaluationProps) =>
  state.evaluations.answers[evaluationId];

const answerSelector = (state: RootState, props: AnswerProps) =>
  answersEvaluationSelector(state, props)?.[props.id] || getInitialValue(props.type);

export const evaluationLastFetchDateSelector = (state: RootState, evaluationId: number) =>
  evaluationSelector(state, evaluationId)?.lastFetchDate ?? null;

export const pendingEvaluationsLastFetchDateSelector = (state: RootState) => state.evaluations.lastFetchDate;

/** Pending evaluations, formatted for display. */
export const pendingEvaluationsSelector = createSelector(
  [(state: RootState) => state.evaluations.list, (state: RootState) => state.evaluations.items],
  (list, items) =>
    list.flatMap(evaluationId => {
      const { date, name = '', trainingName = '', type } = items[evaluationId] ?? {};
      if (!type) return [];
      return {
        evaluationId,
        date: DateUtils.formatDate(date, i18n.t('date_day_format')),
        name,
        trainingName,
        type: i18n.t(`${type}_evaluation`),
      };
    }),
);

/** Undefined for an evaluation that is only known from the pending list. */
export const evaluationSummaryGenerator = () =>
  createSelector([evaluationByPropsSelector], evaluation => {
    if (evaluation?.lastFetchDate === undefined) return undefined;
    const { name = '', trainingName = '', questions = [] } = evaluation;
    const { isCorrected = false, isUnconfirmed = false } = evaluation;
    return { title: name, subtitle: trainingName, questionsNb: questions.length, isCorrected, isUnconfirmed };
  });

export const questionsListGenerator = () =>
  createSelector([questionsSelector], questions =>
    questions.map(({ id, type, isMandatory }) => ({ id, type, isMandatory: Boolean(isMandatory) })),
  );

export const questionContentGenerator = () => (state: RootState, props: PositionProps) =>
  evaluationQuestionSelector(state, props)?.question ?? '';

export const pollChoicesGenerator = () =>
  createSelector([evaluationQuestionSelector], question =>
    (question?.answers ?? []).map(({ answer, id }) => ({ label: answer, value: id })),
  );

export const answerGenerator = () => answerSelector;

export const nbAnsweredQuestionsGenerator = () =>
  createSelector([questionsSelector, answersEvaluationSelector], (questions, answers = {}) => ({
    nbAnswered: questions.filter(({ id, type }) => id in answers && answers[id] !== getInitialValue(type))
      .length,
    nbQuestions: questions.length,
  }));

export const openQuestionUserAnswerGenerator = () => (state: RootState, props: PositionProps) =>
  evaluationQuestionSelector(state, props)?.userAnswer || i18n.t('oquestion_exam_empty');

export const pollQuestionUserAnswerGenerator = () =>
  createSelector([evaluationQuestionSelector], question =>
    (question?.answers ?? []).map(({ answer, count, percent }) => ({
      label: answer,
      count: count ?? 0,
      percent: percent ?? 0,
    })),
  );

export const ratingQuestionUserAnswerGenerator = () =>
  createSelector([evaluationQuestionSelector], question => ({
    average: Math.round(10 * (question?.average ?? 0)) / 10,
    nbUsers: question?.count ?? 0,
    distribution: RATINGS.map(key => ({
      key,
      number: question?.[`eval${key}`] ?? 0,
      percent: question?.[`percent${key}`] ?? 0,
    })),
  }));

export const postAnswersSelector = (state: RootState, evaluationId: number) => ({
  data: {
    answers: questionsSelector(state, { evaluationId }).map(({ id, type }) => ({
      id,
      type,
      answer: answerSelector(state, { evaluationId, id, type }),
    })),
  },
});

const isAnswerable = ({ type, answers }: EvaluationQuestion) =>
  type === TYPE_POLL ? Boolean(answers?.length) : INITIAL_VALUES.has(type);

/** Skips questions that cannot be answered. */
export const firstUnansweredMandatoryQuestionIndexSelector = (state: RootState, props: EvaluationProps) => {
  const answers = answersEvaluationSelector(state, props);
  const index = questionsSelector(state, props).findIndex(
    question => question.isMandatory && !answers?.[question.id] && isAnswerable(question),
  );
  return index === -1 ? undefined : index;
};
