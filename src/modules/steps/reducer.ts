import { createReducer } from '@reduxjs/toolkit';

export const stepCommentsReducer = createReducer({}, () => {});
export const trackingReducer = createReducer({}, () => {});
