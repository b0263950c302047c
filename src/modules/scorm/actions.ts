import { createAction } from '@reduxjs/toolkit';

export const resetProgressScormSync = createAction('RESET_PROGRESS_SCORM_SYNC', () => ({ payload: {} }));
