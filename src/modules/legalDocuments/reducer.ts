import { createReducer } from '@reduxjs/toolkit';

export const legalDocumentsReducer = createReducer({}, () => {});
