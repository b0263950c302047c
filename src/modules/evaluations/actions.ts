import { createAction } from '@reduxjs/toolkit';

/** What is known of an evaluation before it is opened. */
export type PendingEvaluation = {
  /** In the backend's date format. */
  date: string;
  name: string;
  trainingName: string;
  /** Asked at the end of the training, or some time later. */
  type: 'hot' | 'cold';
};

/** Keyed by evaluation id. */
export type PendingEvaluations = Record<number, PendingEvaluation>;

export const storePendingEvaluations = createAction(
  'STORE_PENDING_EVALUATIONS',
  (list: readonly number[], items: PendingEvaluations, lastFetchDate = Date.now()) => ({
    payload: { list, items, lastFetchDate },
  }),
);
