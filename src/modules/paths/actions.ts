import { createAction } from '@reduxjs/toolkit';

import { noPayload } from '#/core/store/noPayload';

import type { PathProgress } from './constants';
import type { TrainingPathFilters } from './filters';
import type { PathsPage, TrainingPath } from './formatters';

const forProgress = (progress: PathProgress) => ({ payload: { progress } });

export const fetchPaths = createAction('paths/fetch-paths', forProgress);
export const refreshPaths = createAction('paths/refresh-paths', forProgress);
export const loadMorePaths = createAction('paths/load-more-paths', forProgress);

export const storePaths = createAction<PathsPage & { progress: PathProgress; isInitialFetch: boolean }>(
  'paths/store-paths',
);

export const fetchPath = createAction('paths/fetch-path', (pathId: number) => ({ payload: { pathId } }));

export const refreshPath = createAction('paths/refresh-path', (pathId: number) => ({
  payload: { pathId },
}));

export const storeSelectedPath = createAction<{ path: TrainingPath | null; pathId: number }>(
  'paths/store-selected-path',
);

export const storeSelectedFilters = createAction(
  'paths/store-selected-filters',
  (filters: Partial<TrainingPathFilters>) => ({ payload: { filters } }),
);

export const clearSelectedFilters = createAction('paths/clear-selected-filters', noPayload);
