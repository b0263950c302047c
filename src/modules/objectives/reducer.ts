import { createReducer } from '@reduxjs/toolkit';

import { deepMerge } from '#/core/store/deepMerge';
import { storeRestored } from '#/core/store/persistence';

import {
  clearSelectedFilters,
  storeLevelsData,
  storeObjectiveData,
  storeObjectives,
  storeSelectedFilters,
} from './actions';
import { SCREEN_TYPES, type ScreenType } from './constants';
import type { SelectedFilters } from './filters';
import type { FiltersOptions, LevelsRecord, Objective } from './types';

interface ObjectivesTabRecord {
  lastFetchDate: number | null;
  /** Identifies the filters that the list was fetched with; null before the first fetch. */
  filtersKey: string | null;
  nextCursor: string | null;
  list: number[];
  numberOfResults: number;
  items: Record<string, Objective>;
}

interface ObjectivesState extends Record<ScreenType, ObjectivesTabRecord> {
  selectedFilters: SelectedFilters;
  filtersOptions: FiltersOptions;
  levels: LevelsRecord;
}

const EMPTY_TAB: ObjectivesTabRecord = {
  lastFetchDate: null,
  filtersKey: null,
  nextCursor: null,
  list: [],
  numberOfResults: 0,
  items: {},
};

const INITIAL_STATE: ObjectivesState = {
  selectedFilters: {},
  filtersOptions: {},
  levels: { currentUserLevel: null, currentLevelXp: null, data: [] },
  notstarted: EMPTY_TAB,
  ongoing: EMPTY_TAB,
  completed: EMPTY_TAB,
};

export const objectivesReducer = createReducer(INITIAL_STATE, builder => {
  builder
    .addCase(storeObjectives, (state, { payload }) => {
      const { screenType, list, items, isInitialFetch, filtersOptions, ...paging } = payload;
      const tab = state[screenType];
      Object.assign(tab, paging);
      tab.list = isInitialFetch ? list : [...tab.list, ...list];
      tab.items = deepMerge(tab.items, items);
      state.filtersOptions = filtersOptions;
    })
    .addCase(storeObjectiveData, (state, { payload: { screenType, id, data } }) => {
      const item = state[screenType].items[id];
      if (item) Object.assign(item, data);
    })
    .addCase(storeLevelsData, (state, { payload }) => {
      state.levels = payload;
    })
    .addCase(storeSelectedFilters, (state, { payload }) => {
      state.selectedFilters = payload.filters;
    })
    .addCase(clearSelectedFilters, state => {
      state.selectedFilters = {};
    })
    .addCase(storeRestored, state => {
      // A request that was running when the app was killed will never end.
      for (const item of SCREEN_TYPES.flatMap(screenType => Object.values(state[screenType].items))) {
        if (item.detailsState === 'loading') item.detailsState = 'closed';
      }
    });
});
