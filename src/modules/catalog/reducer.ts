import { createReducer } from '@reduxjs/toolkit';

export const catalogReducer = createReducer({}, () => {});
export const reviewsReducer = createReducer({}, () => {});
