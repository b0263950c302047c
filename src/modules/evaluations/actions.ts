import { createAction } from '@reduxjs/toolkit';

import { noPayload } from '#/core/store/noPayload';

import type { EvaluationAnswer, EvaluationQuestion, PendingEvaluation } from './types';

const prepareId = (evaluationId: number) => ({ payload: { evaluationId } });
const prepareNothing = noPayload;

export const fetchEvaluation = createAction('FETCH_EVALUATION', prepareId);

export const storeEvaluation = createAction(
  'STORE_EVALUATION',
  (
    evaluationId: number,
    name: string,
    trainingName: string,
    questions: EvaluationQuestion[],
    isCorrected: boolean,
    lastFetchDate: number = Date.now(),
  ) => ({ payload: { evaluationId, name, trainingName, questions, isCorrected, lastFetchDate } }),
);

/** `answerId` is the id of the question. */
export const storeQuestionAnswer = createAction(
  'STORE_EVALUATION_QUESTION_ANSWER',
  (evaluationId: number, answerId: number, answer: EvaluationAnswer) => ({
    payload: { evaluationId, answerId, answer },
  }),
);

export const clearAnswers = createAction('CLEAR_EVALUATION_ANSWERS', prepareId);

export const checkMandatoryQuestions = createAction(
  'CHECK_EVALUATION_MANDATORY_QUESTIONS',
  (evaluationId: number, successCallback: () => void, errorCallback: (position: number) => void) => ({
    payload: { evaluationId, successCallback, errorCallback },
  }),
);

export const postEvaluation = createAction('POST_EVALUATION', prepareId);

export const fetchPendingEvaluations = createAction('FETCH_PENDING_EVALUATIONS', prepareNothing);
export const refreshPendingEvaluations = createAction('REFRESH_PENDING_EVALUATIONS', prepareNothing);

export const storePendingEvaluations = createAction(
  'STORE_PENDING_EVALUATIONS',
  (list: number[], items: Record<number, PendingEvaluation>, lastFetchDate: number = Date.now()) => ({
    payload: { list, items, lastFetchDate },
  }),
);
