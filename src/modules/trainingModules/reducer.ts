import { createReducer } from '@reduxjs/toolkit';

export const modulesReducer = createReducer({}, () => {});
