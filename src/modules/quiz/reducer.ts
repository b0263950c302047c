import { createReducer } from '@reduxjs/toolkit';

export const quizAnswersReducer = createReducer({}, () => {});
