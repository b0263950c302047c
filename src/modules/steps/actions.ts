import { createAction } from '@reduxjs/toolkit';

export const resetProgressStepsOffline = createAction('RESET_PROGRESS_STEPS_OFFLINE', () => ({
  payload: {},
}));
export const resetStepsOffline = createAction('RESET_STEPS_OFFLINE', () => ({ payload: {} }));
