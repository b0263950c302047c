import type { FlagName } from '#/core/store/flags';
import { listFlags } from '#/core/store/paging';

export const NB_REVIEWS_PER_FETCH = 20;
export const MAX_REVIEWS_FOR_TAB = 5;

export const getReviewsListFlags = (trainingId: number) => listFlags(`REVIEWS_TRAINING_${trainingId}`);

const TAB_STATES = { REVIEWS_TAB_LOADING: 'LOADING', REVIEWS_TAB_ERROR: 'ERROR' } as const;

export const getReviewsFlagKey = (kind: keyof typeof TAB_STATES, trainingId: number): FlagName => {
  if (!TAB_STATES[kind]) throw new Error('Invalid action key for traininig reviews');
  return `REVIEWS_TAB_TRAINING_${trainingId}_${TAB_STATES[kind]}`;
};
