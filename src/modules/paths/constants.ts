export const ITEMS_PER_PAGE = 20;

export type PathProgress = 'notstarted' | 'ongoing' | 'finished';

export const FLAGS = {
  LOADING: 'paths/PATHS_LOADING',
  REFRESHING: 'paths/PATHS_REFRESHING',
  ERROR: 'paths/PATHS_ERROR',
  IS_LOADING_MORE: 'paths/PATHS_IS_LOADING_MORE',
  HAS_LOADED_ALL: 'paths/PATHS_HAS_LOADED_ALL',
  LOADING_MORE_ERROR: 'paths/PATHS_LOADING_MORE_ERROR',
} as const;
