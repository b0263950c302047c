import { createAction } from '@reduxjs/toolkit';

export const resetProgressModulesOffline = createAction('RESET_PROGRESS_MODULES_OFFLINE', () => ({
  payload: {},
}));
export const resetModulesOffline = createAction('RESET_MODULES_OFFLINE', () => ({ payload: {} }));

export const resetProgressStepsOffline = createAction('RESET_PROGRESS_STEPS_OFFLINE', () => ({
  payload: {},
}));
export const resetStepsOffline = createAction('RESET_STEPS_OFFLINE', () => ({ payload: {} }));
