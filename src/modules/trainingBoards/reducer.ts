import { createReducer } from '@reduxjs/toolkit';

export const trainingBoardsReducer = createReducer({}, () => {});
