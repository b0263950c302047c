import { createReducer } from '@reduxjs/toolkit';

import { type PendingEvaluations, storePendingEvaluations } from './actions';

type EvaluationsState = {
  /** Of the list. */
  lastFetchDate: number | null;
  /** The evaluations that the learner has not answered yet, in the server's order. */
  list: readonly number[];
  /** Every evaluation met so far. */
  items: PendingEvaluations;
};

const initialState: EvaluationsState = { lastFetchDate: null, list: [], items: {} };

export const evaluationsReducer = createReducer(initialState, builder => {
  builder.addCase(storePendingEvaluations, (state, { payload: { list, items, lastFetchDate } }) => ({
    lastFetchDate,
    list,
    items: { ...state.items, ...items },
  }));
});
