import { createReducer } from '@reduxjs/toolkit';

export const pathsReducer = createReducer({}, () => {});
