import { createSelector, weakMapMemoize } from '@reduxjs/toolkit';

import { settingGenerator } from '#/core/company/companySettingsSelectors';
import { getTypesOptions } from '#/core/content/catalog';
import { i18n } from '#/core/i18n/i18n';
import { isConnectedSelector } from '#/core/store/connection';
import type { RootState } from '#/core/store/state';

import { reducerToSelector } from './cards';
import type { PathProgress } from './constants';
import { getValidFiltersValue } from './filters';

export const pathsGenerator = (progress: PathProgress) => {
  // An unchanged path keeps its card, so that its row doesn't render again.
  const getCard = weakMapMemoize(reducerToSelector);
  return createSelector(
    [(state: RootState) => state.paths[progress].list, (state: RootState) => state.paths.items],
    // A path that moved between two pages is listed twice.
    (list, items) => [...new Set(list)].flatMap(id => getCard(items[id], id) ?? []),
  );
};

/** Home's list survives a restart. */
const pathSelector = ({ paths, dashboard }: RootState, pathId: number) => {
  const path = paths.items[pathId];
  return path === undefined ? dashboard.trainingPaths.items[pathId] : path;
};

export const pathDetailGenerator = (pathId: number) =>
  createSelector([(state: RootState) => pathSelector(state, pathId)], path =>
    reducerToSelector(path, pathId),
  );

/** The text shown in place of a path that is neither stored nor loading. */
export const pathErrorSelector = (state: RootState, pathId: number) => {
  if (state.paths.items[pathId] === null) return i18n.t('no_access_to_training_path');
  return i18n.t(isConnectedSelector(state) ? 'something_went_wrong' : 'no_connection');
};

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
