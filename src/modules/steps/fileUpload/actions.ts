import { createAction } from '@reduxjs/toolkit';

import type { FlagName } from '#/core/store/flags';

export const selectAttachment = createAction(
  'SELECT_ATTACHMENT_STEP_FILE_UPLOAD',
  (trainingId: number, stepId: number) => ({ payload: { trainingId, stepId } }),
);

export const getUploadLoadingFlag = (trainingId: number, stepId: number): FlagName =>
  `UPLOAD_FILE_${trainingId}_${stepId}_LOADING`;
