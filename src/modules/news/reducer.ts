import { createReducer } from '@reduxjs/toolkit';

export const newsReducer = createReducer({}, () => {});
