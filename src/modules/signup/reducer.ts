import { createReducer } from '@reduxjs/toolkit';

export const settingsReducer = createReducer({}, () => {});
