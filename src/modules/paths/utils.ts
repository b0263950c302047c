import type { FlagName } from '#/core/store/flags';
import type { ListFlags } from '#/core/store/paging';

import { FLAGS, type PathProgress } from './constants';

export type TrainingPathFilters = { search: string; type: string };

const getFlag = (name: keyof typeof FLAGS, progress: PathProgress): FlagName =>
  `paths/${progress}_${FLAGS[name]}`;

export const getListFlags = (progress: PathProgress): ListFlags => ({
  loading: getFlag('LOADING', progress),
  refreshing: getFlag('REFRESHING', progress),
  error: getFlag('ERROR', progress),
  loadingMore: getFlag('IS_LOADING_MORE', progress),
  loadingMoreError: getFlag('LOADING_MORE_ERROR', progress),
  hasLoadedAll: getFlag('HAS_LOADED_ALL', progress),
});

export const getDetailFlags = (pathId: number) =>
  ({
    loading: `paths/PATH_DETAIL_${pathId}_LOADING`,
    refreshing: `paths/PATH_DETAIL_${pathId}_REFRESHING`,
    loadingError: `paths/PATH_DETAIL_${pathId}_ERROR_LOADING`,
    refreshingError: `paths/PATH_DETAIL_${pathId}_ERROR_REFRESHING`,
  }) as const;

export const getDefaultFiltersValue = (): TrainingPathFilters => ({ search: '', type: '' });

export const getValidFiltersValue = (filters?: Partial<TrainingPathFilters>): TrainingPathFilters => ({
  search: filters?.search || '',
  type: filters?.type || '',
});

export const buildFiltersQueryParams = ({ search, type }: TrainingPathFilters) =>
  (search && `&search=${encodeURIComponent(search)}`) + (type && `&type=${encodeURIComponent(type)}`);
