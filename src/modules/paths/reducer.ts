import { createReducer } from '@reduxjs/toolkit';

import { deepMerge } from '#/core/store/deepMerge';

import { clearSelectedFilters, storePaths, storeSelectedFilters, storeSelectedPath } from './actions';
import type { PathProgress } from './constants';
import type { TrainingPathFilters } from './filters';
import type { TrainingPath } from './formatters';

type PathsProgressRecord = {
  list: number[];
  items: Record<number, TrainingPath>;
  nextCursor: string | null;
  numberOfResults: number;
};

type PathsState = Record<PathProgress, PathsProgressRecord> & {
  selectedFilters: Partial<TrainingPathFilters>;
  /** The opened paths. Null for one that the learner cannot access. */
  details: Partial<Record<number, TrainingPath | null>>;
};

const noPaths: PathsProgressRecord = { list: [], items: {}, nextCursor: null, numberOfResults: 0 };

const initialState: PathsState = {
  selectedFilters: {},
  details: {},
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
      state.details[pathId] = path;
    })
    .addCase(storeSelectedFilters, (state, { payload }) => {
      state.selectedFilters = payload.filters;
    })
    .addCase(clearSelectedFilters, state => {
      state.selectedFilters = {};
    }),
);
