import { createReducer } from '@reduxjs/toolkit';

import { deepMerge } from '#/core/store/deepMerge';

import { clearSelectedFilters, storePaths, storeSelectedFilters, storeSelectedPath } from './actions';
import type { PathProgress } from './constants';
import type { TrainingPathFilters } from './filters';
import type { TrainingPath } from './formatters';

type PathsProgressRecord = {
  list: number[];
  items: Record<string, TrainingPath>;
  nextCursor: string | null;
  numberOfResults: number;
};

type PathsState = Record<PathProgress, PathsProgressRecord> & {
  selectedFilters: Partial<TrainingPathFilters>;
  selectedPath: (TrainingPath & { pathId: number }) | { pathId?: undefined };
};

const noPaths: PathsProgressRecord = { list: [], items: {}, nextCursor: null, numberOfResults: 0 };

const initialState: PathsState = {
  selectedFilters: {},
  selectedPath: {},
  notstarted: noPaths,
  ongoing: noPaths,
  finished: noPaths,
};

export const pathsReducer = createReducer(initialState, builder =>
  builder
    .addCase(storePaths, (state, { payload }) => {
      const { list, items } = state[payload.progress];
      state[payload.progress] = {
        list: payload.isInitialFetch ? payload.list : [...list, ...payload.list],
        items: deepMerge(items, payload.items),
        nextCursor: payload.nextCursor,
        numberOfResults: payload.numberOfResults,
      };
    })
    .addCase(storeSelectedPath, (state, { payload: { path, pathId } }) => {
      if (path && pathId) state.selectedPath = { ...path, pathId };
    })
    .addCase(storeSelectedFilters, (state, { payload }) => {
      state.selectedFilters = payload.filters;
    })
    .addCase(clearSelectedFilters, state => {
      state.selectedFilters = {};
    }),
);
