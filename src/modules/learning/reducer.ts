import { createReducer } from '@reduxjs/toolkit';

export const modulesReducer = createReducer({}, () => {});
export const quizAnswersReducer = createReducer({}, () => {});
export const rankingsReducer = createReducer({}, () => {});
export const stepsReducer = createReducer({}, () => {});
export const trainingsReducer = createReducer({}, () => {});
