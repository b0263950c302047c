import { createReducer } from '@reduxjs/toolkit';

export const objectivesReducer = createReducer({}, () => {});
