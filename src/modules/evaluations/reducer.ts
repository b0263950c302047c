import { createReducer } from '@reduxjs/toolkit';

export const evaluationsReducer = createReducer({}, () => {});
