import { createReducer } from '@reduxjs/toolkit';

export const reviewsReducer = createReducer({}, () => {});
