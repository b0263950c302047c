import { createAction } from '@reduxjs/toolkit';

export const selectAttachment = createAction(
  'SELECT_ATTACHMENT_STEP_FILE_UPLOAD',
  (trainingId: number, stepId: number) => ({ payload: { trainingId, stepId } }),
);
