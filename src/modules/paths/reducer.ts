import { createReducer } from '@reduxjs/toolkit';

import { deepMerge } from '#/core/store/deepMerge';

import { clearSelectedFilters, storePaths, storeSelectedFilters, storeSelectedPath } from './actions';
import type { PathProgress } from './constants';
import type { TrainingPathFilters } from './filters';
import type { TrainingPath } from './formatters';

type PathsTab = { list: number[]; nextCursor: string | null; numberOfResults: number };

type PathsState = Record<PathProgress, PathsTab> & {
  /** The listed and the opened paths. Null for one that the learner cannot access. */
  items: Partial<Record<number, TrainingPath | null>>;
  selectedFilters: Partial<TrainingPathFilters>;
};

const noPaths: PathsTab = { list: [], nextCursor: null, numberOfResults: 0 };

const initialState: PathsState = {
  items: {},
  selectedFilters: {},
  notstarted: noPaths,
  ongoing: noPaths,
  finished: noPaths,
};

export const pathsReducer = createReducer(initialState, builder =>
  builder
    .addCase(storePaths, (state, { payload }) => {
      const { list } = state[payload.progress];
      state[payload.progress] = {
        list: payload.isInitialFetch ? payload.list : [...list, ...payload.list],
        nextCursor: payload.nextCursor,
        numberOfResults: payload.numberOfResults,
      };
      state.items = deepMerge(state.items, payload.items);
    })
    .addCase(storeSelectedPath, ({ items }, { payload: { path, pathId } }) => {
      items[pathId] = path;
    })
    .addCase(storeSelectedFilters, (state, { payload }) => {
      state.selectedFilters = payload.filters;
    })
    .addCase(clearSelectedFilters, state => {
      state.selectedFilters = {};
    }),
);
