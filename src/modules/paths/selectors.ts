import { createSelector } from '@reduxjs/toolkit';

import { settingGenerator } from '#/core/company/companySettingsSelectors';
import { getTypesOptions } from '#/core/content/catalog';
import type { RootState } from '#/core/store/state';

import { reducerToSelector } from './cards';
import type { PathProgress } from './constants';
import { getValidFiltersValue } from './filters';

export const pathsGenerator = (progress: PathProgress) =>
  createSelector(
    [(state: RootState) => state.paths[progress].list, (state: RootState) => state.paths[progress].items],
    // A path that moved between two pages is listed twice.
    (list, items) => [...new Set(list)].flatMap(id => reducerToSelector(items[id], id) ?? []),
  );

export const pathDetailGenerator = (pathId: number) =>
  createSelector([(state: RootState) => state.paths.selectedPath], path =>
    path.pathId === pathId ? reducerToSelector(path, pathId) : null,
  );

export const nextCursorSelector = (state: RootState, progress: PathProgress) =>
  state.paths[progress].nextCursor;

const numberOfResultsSelector = (state: RootState, progress: PathProgress) =>
  state.paths[progress].numberOfResults;

const selectedFiltersSelector = (state: RootState) => state.paths.selectedFilters;

export const selectedFiltersValueSelector = createSelector([selectedFiltersSelector], getValidFiltersValue);

export const searchResultsStatsSelector = createSelector(
  [selectedFiltersValueSelector, numberOfResultsSelector],
  ({ search }, numberOfResults) => ({ searchTerm: search, numberOfResults }),
);

export const hasFiltersSelector = (state: RootState) => {
  const { search, type } = selectedFiltersValueSelector(state);
  return Boolean(search || type);
};

export const filtersSelector = createSelector(
  [selectedFiltersValueSelector, settingGenerator('mytrainings', 'filtertrainingtype')],
  ({ search, type }, hasTypeFilter) => ({
    search: { value: search },
    ...(hasTypeFilter ? { types: { value: type, options: getTypesOptions() } } : undefined),
  }),
);
