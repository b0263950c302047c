import { createReducer } from '@reduxjs/toolkit';

import { deepMerge } from '#/core/store/deepMerge';

import { storeLegalDocuments, storeLegalDocumentsSelectedFilters } from './actions';
import type { SelectedFilters } from './filters';
import type { LegalDocument, LegalDocumentsFiltersOptions } from './formatters';

interface LegalDocumentsState {
  /** The filters that the stored list was fetched with. */
  selectedFilters: SelectedFilters;
  filtersOptions: LegalDocumentsFiltersOptions;
  lastFetchDate: number | null;
  nextCursor: string | null;
  numberOfResults: number;
  list: number[];
  items: Record<string, LegalDocument>;
}

const initialState: LegalDocumentsState = {
  selectedFilters: {},
  filtersOptions: {},
  lastFetchDate: null,
  nextCursor: null,
  numberOfResults: 0,
  list: [],
  items: {},
};

export const legalDocumentsReducer = createReducer(initialState, builder => {
  builder
    .addCase(storeLegalDocuments, (state, { payload }) => {
      const { list, items, isInitialFetch, filtersOptions, ...paging } = payload;
      Object.assign(state, paging);
      state.list = isInitialFetch ? list : [...state.list, ...list];
      state.items = deepMerge(state.items, items);
      if (Object.keys(filtersOptions).length > 0) state.filtersOptions = filtersOptions;
    })
    .addCase(storeLegalDocumentsSelectedFilters, (state, { payload }) => {
      state.selectedFilters = payload.filters;
    });
});
