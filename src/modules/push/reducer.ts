import { createReducer } from '@reduxjs/toolkit';

export const pushReducer = createReducer({}, () => {});
