import { createReducer } from '@reduxjs/toolkit';

export const trainingsReducer = createReducer({}, () => {});
export const rankingsReducer = createReducer({}, () => {});
