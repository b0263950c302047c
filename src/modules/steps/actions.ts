import { createAction } from '@reduxjs/toolkit';

export const resetProgressStepsOffline = createAction('RESET_PROGRESS_STEPS_OFFLINE', () => ({ payload: {} }));
