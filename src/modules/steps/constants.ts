import type { FlagName } from '#/core/store/flags';
import { STEP_DOWNLOAD_SHOWING } from '#/modules/learning';

/** One set for all steps: only the fetch of the open step writes them. */
export const STEP_FLAGS = {
  loading: 'STEP_LOADING',
  error: 'STEP_ERROR',
  invalidType: 'STEP_INVALID_TYPE',
  contentShowing: 'STEP_IS_CONTENT_SHOWING',
  downloadShowing: STEP_DOWNLOAD_SHOWING,
  tracking: 'IS_STEP_TRACKING',
  removingDownloads: 'DOWNLOADED_STEPS_REMOVE_LOADING',
} as const;

export const getUploadLoadingFlag = (trainingId: number, stepId: number): FlagName =>
  `UPLOAD_FILE_${trainingId}_${stepId}_LOADING`;
