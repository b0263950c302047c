import { createReducer } from '@reduxjs/toolkit';

export const botReducer = createReducer({}, () => {});
