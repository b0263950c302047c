import { createSelector } from '@reduxjs/toolkit';

import { DateUtils } from '#/core/dates/DateUtils';
import type { RootState } from '#/core/store/state';

import { MAX_REVIEWS_FOR_TAB } from './constants';
import type { TrainingReview } from './formatters';

const entrySelector = (state: RootState, trainingId: number) => state.reviews.byTrainingId[trainingId];
const statisticsSelector = (state: RootState, trainingId: number) =>
  entrySelector(state, trainingId)?.statistics;

export const trainingLastFetchDateSelector = (state: RootState, trainingId: number) =>
  entrySelector(state, trainingId)?.lastFetchDate ?? null;

export const nextCursorSelector = (state: RootState, trainingId: number) =>
  entrySelector(state, trainingId)?.nextCursor || null;

export const shouldDisplaySeeMoreButtonSelector = (state: RootState, trainingId: number) =>
  (entrySelector(state, trainingId)?.numberOfResults ?? 0) > MAX_REVIEWS_FOR_TAB;

export const reviewsStatisticsGenerator = () =>
  createSelector([statisticsSelector], (statistics): { nbReviews?: number; average?: number } =>
    statistics ? { nbReviews: statistics.nbReviews, average: parseFloat(statistics.average ?? '') || 0 } : {},
  );

export const reviewsPercentageGenerator = () =>
  createSelector([statisticsSelector], statistics => statistics?.percentDistribution ?? {});

export type ReviewRow = TrainingReview & { reviewId: number };

export const reviewsItemsGenerator = (limit?: number) =>
  createSelector([entrySelector, (state: RootState) => state.reviews.items], (entry, items): ReviewRow[] =>
    // A review that was posted between two requests pushes another one onto both pages.
    [...new Set(entry?.list)].slice(0, limit).flatMap(reviewId => {
      const review = items[reviewId];
      return review ? [{ ...review, reviewId, date: DateUtils.formatDate(review.date) }] : [];
    }),
  );
