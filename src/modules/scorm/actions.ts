import { createAction } from '@reduxjs/toolkit';

export const resetProgressScormSync = createAction('RESET_PROGRESS_SCORM_SYNC', () => ({ payload: {} }));
export const resetScormById = createAction('RESET_SCORM_BY_ID', (stepId: string) => ({
  payload: { stepId },
}));
