import { createReducer } from '@reduxjs/toolkit';

export const stepsReducer = createReducer({}, () => {});
export const stepCommentsReducer = createReducer({}, () => {});
export const trackingReducer = createReducer({}, () => {});
