import { createReducer } from '@reduxjs/toolkit';

import { type PendingEvaluations, storePendingEvaluations } from './actions';

type EvaluationsState = {
  /** When the list was last fetched. */
  lastFetchDate: number | null;
  /** The evaluations that the learner has not answered yet, in the server's order. */
  list: readonly number[];
  /** Every evaluation loaded so far. */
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
