import { createReducer } from '@reduxjs/toolkit';

import type { ById } from '#/core/records';
import { deepMerge } from '#/core/store/deepMerge';

import {
  clearAnswers,
  postEvaluation,
  storeEvaluation,
  storePendingEvaluations,
  storeQuestionAnswer,
} from './actions';
import type { EvaluationAnswer, TrainingEvaluation } from './types';

type EvaluationsState = {
  /** When the list was last fetched. */
  lastFetchDate: number | null;
  /** The evaluations that the learner has not answered yet, in the server's order. */
  list: number[];
  /** Every evaluation loaded so far. */
  items: ById<TrainingEvaluation>;
  /** The answers being prepared, by evaluation and question. */
  answers: ById<ById<EvaluationAnswer>>;
};

const initialState: EvaluationsState = { lastFetchDate: null, list: [], items: {}, answers: {} };

export const evaluationsReducer = createReducer(initialState, builder => {
  builder
    .addCase(storeEvaluation, ({ items }, { payload: { evaluationId, ...fields } }) => {
      const isUnconfirmed = !fields.isCorrected && items[evaluationId]?.isUnconfirmed;
      items[evaluationId] = { ...items[evaluationId], ...fields, isUnconfirmed };
    })
    .addCase(postEvaluation, ({ items }, { payload: { evaluationId } }) => {
      items[evaluationId] = { ...items[evaluationId], isUnconfirmed: true };
    })
    .addCase(storeQuestionAnswer, ({ answers }, { payload: { evaluationId, answerId, answer } }) => {
      answers[evaluationId] = { ...answers[evaluationId], [answerId]: answer };
    })
    .addCase(clearAnswers, ({ answers }, { payload }) => {
      delete answers[payload.evaluationId];
    })
    .addCase(storePendingEvaluations, (state, { payload: { list, items, lastFetchDate } }) => {
      state.items = deepMerge(state.items, items);
      state.list = list;
      state.lastFetchDate = lastFetchDate;
    });
});
