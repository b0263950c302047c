import { createReducer } from '@reduxjs/toolkit';

import { storeSharedTrainingBoard, storeTrainingBoards } from './actions';
import type { TrainingBoardsPage } from './formatters';

interface TrainingBoardsState extends TrainingBoardsPage {
  trainingId: number | null;
  /** The search that the list was fetched with. */
  searchTerm: string;
}

const initialState: TrainingBoardsState = {
  list: [],
  items: {},
  nextCursor: null,
  trainingId: null,
  searchTerm: '',
};

export const trainingBoardsReducer = createReducer(initialState, builder =>
  builder
    .addCase(storeTrainingBoards, (state, { payload: { reset, ...page } }) =>
      reset
        ? page
        : { ...page, list: [...state.list, ...page.list], items: { ...state.items, ...page.items } },
    )
    .addCase(storeSharedTrainingBoard, (state, { payload }) => {
      const target = state.items[payload.trainingBoardId];
      if (target) target.hasShare = true;
    }),
);
