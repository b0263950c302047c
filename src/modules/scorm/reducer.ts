import { createReducer } from '@reduxjs/toolkit';

export const scormReducer = createReducer({}, () => {});
