export const TYPE_RATING = 'evaluation';
export const TYPE_POLL = 'survey';
export const TYPE_OPEN_QUESTION = 'openchoice';

export const STATE_IN_PROGRESS = 'in_progress';
/** The results, once the learner has answered. */
export const STATE_USER = 'user';

export const RATINGS = [10, 9, 8, 7, 6, 5, 4, 3, 2, 1] as const;

export const FLAGS = {
  loading: 'EVALUATION_LOADING',
  error: 'EVALUATION_ERROR',
  posting: 'POST_EVALUATION_LOADING',
  listLoading: 'EVALUATIONS_LOADING',
  listError: 'EVALUATIONS_ERROR',
  listRefreshing: 'EVALUATIONS_REFRESHING',
} as const;
