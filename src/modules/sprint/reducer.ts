import { createReducer } from '@reduxjs/toolkit';

export const sprintReducer = createReducer({}, () => {});
