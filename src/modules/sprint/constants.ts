export const SPRINT_FLAGS = {
  loading: 'SPRINT_LOADING',
  error: 'SPRINT_ERROR',
  resultsLoading: 'SPRINT_RESULTS_LOADING',
  resultsError: 'SPRINT_RESULTS_ERROR',
} as const;
