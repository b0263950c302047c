import type { FlagName } from '#/core/store/flags';
import type { ListFlags } from '#/core/store/paging';

export const ITEMS_PER_PAGE = 20;

export type PathProgress = 'notstarted' | 'ongoing' | 'finished';

const FLAGS = {
  LOADING: 'paths/PATHS_LOADING',
  REFRESHING: 'paths/PATHS_REFRESHING',
  ERROR: 'paths/PATHS_ERROR',
  IS_LOADING_MORE: 'paths/PATHS_IS_LOADING_MORE',
  HAS_LOADED_ALL: 'paths/PATHS_HAS_LOADED_ALL',
  LOADING_MORE_POSSIBLE: 'paths/PATHS_LOADING_MORE_POSSIBLE',
  LOADING_MORE_ERROR: 'paths/PATHS_LOADING_MORE_ERROR',
} as const;

const getFlag = (name: keyof typeof FLAGS, progress: PathProgress): FlagName =>
  `paths/${progress}_${FLAGS[name]}`;

export const getListFlags = (progress: PathProgress): ListFlags => ({
  loading: getFlag('LOADING', progress),
  refreshing: getFlag('REFRESHING', progress),
  error: getFlag('ERROR', progress),
  loadingMore: getFlag('IS_LOADING_MORE', progress),
  loadingMoreError: getFlag('LOADING_MORE_ERROR', progress),
  hasLoadedAll: getFlag('HAS_LOADED_ALL', progress),
  hasNextPage: getFlag('LOADING_MORE_POSSIBLE', progress),
});

export const getDetailFlags = (pathId: number) =>
  ({
    loading: `paths/PATH_DETAIL_${pathId}_LOADING`,
    refreshing: `paths/PATH_DETAIL_${pathId}_REFRESHING`,
  }) as const;
