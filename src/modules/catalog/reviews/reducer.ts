import { createReducer } from '@reduxjs/toolkit';

import { storeReviews } from './actions';
import type { TrainingReview, TrainingReviews } from './formatters';

interface ReviewsState {
  byTrainingId: Record<string, TrainingReviews & { lastFetchDate: number }>;
  items: Record<string, TrainingReview>;
}

const initialState: ReviewsState = { byTrainingId: {}, items: {} };

export const reviewsReducer = createReducer(initialState, builder =>
  builder.addCase(storeReviews, (state, { payload }) => {
    const { trainingId, items, training, isInitialFetch, lastFetchDate } = payload;
    const stored = state.byTrainingId[trainingId];
    state.byTrainingId[trainingId] = {
      ...training,
      list: isInitialFetch ? training.list : [...(stored?.list ?? []), ...training.list],
      statistics: training.statistics ?? stored?.statistics,
      lastFetchDate,
    };
    Object.assign(state.items, items);
  }),
);
