import { createReducer } from '@reduxjs/toolkit';

export const dashboardReducer = createReducer({}, () => {});
