import { createAction } from '@reduxjs/toolkit';

import type { TrainingBoardsPage } from './formatters';

export const fetchBoardsToShare = createAction('trainingBoards/fetch', (trainingId: number) => ({
  payload: { trainingId },
}));

export const refreshBoardsToShare = createAction(
  'trainingBoards/refresh',
  (trainingId: number, searchTerm: string) => ({
    payload: { trainingId, searchTerm },
  }),
);

/** Continues the search that the stored list came from. */
export const loadMoreBoardsToShare = createAction('trainingBoards/load-more', (trainingId: number) => ({
  payload: { trainingId },
}));

export const shareTrainingOnCommunity = createAction(
  'trainingBoards/share-training-on-community',
  (trainingId: number, trainingBoardId: string, message: string) => ({
    payload: { trainingId, trainingBoardId, message },
  }),
);

export const storeTrainingBoards = createAction<
  TrainingBoardsPage & { reset: boolean; trainingId: number; searchTerm: string }
>('trainingBoards/store-training-boards');

export const storeSharedTrainingBoard = createAction(
  'trainingBoards/store-training-board-shared',
  (trainingBoardId: string) => ({
    payload: { trainingBoardId },
  }),
);
