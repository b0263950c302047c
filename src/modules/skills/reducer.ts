import { createReducer } from '@reduxjs/toolkit';

export const skillsReducer = createReducer({}, () => {});
