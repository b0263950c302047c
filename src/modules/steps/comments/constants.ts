export const COMMENT_FLAGS = {
  loading: 'STEP_COMMENTS_LOADING',
  refreshing: 'STEP_COMMENTS_REFRESHING',
  error: 'STEP_COMMENTS_ERROR',
  posting: 'POST_COMMENTS_LOADING',
} as const;
