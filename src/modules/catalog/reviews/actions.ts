import { createAction } from '@reduxjs/toolkit';

import { withTrainingId } from '../actions';
import type { TrainingReview, TrainingReviews } from './formatters';

export const fetchReviews = createAction('FETCH_RATING_REVIEWS', withTrainingId);
export const fetchTabReviews = createAction('FETCH_TAB_RATING_REVIEWS', withTrainingId);
export const loadMoreReviews = createAction('LOAD_MORE_REVIEWS', withTrainingId);
export const refreshReviews = createAction('REFRESH_REVIEWS', withTrainingId);

export const storeReviews = createAction(
  'STORE_REVIEWS',
  (
    trainingId: number,
    items: Record<string, TrainingReview>,
    training: TrainingReviews,
    isInitialFetch: boolean,
  ) => ({
    payload: { trainingId, items, training, isInitialFetch, lastFetchDate: Date.now() },
  }),
);
