import { createFlagSelector } from '#/core/store/flags';
import type { RootState } from '#/core/store/state';
import { answersSelector, type Id, QUIZ_VALIDATION_LOADING, stepSelector } from '#/modules/learning';

import { EXAM_VIDEO_LOADING } from './constants';

const isPostingSelector = createFlagSelector(QUIZ_VALIDATION_LOADING);
const isVideoUploadingSelector = createFlagSelector(EXAM_VIDEO_LOADING);

/** The answers are being posted, or wait in the offline queue. */
export const isSendingSelector = (state: RootState, stepId: Id) =>
  isPostingSelector(state) || Boolean(stepSelector(state, stepId)?.isQueued);

export const isAttemptOverSelector = (state: RootState, stepId: Id) =>
  stepSelector(state, stepId)?.isAttemptOver ?? false;

export const isUploadingSelector = (state: RootState, stepId: Id) =>
  isVideoUploadingSelector(state) ||
  Object.values(answersSelector(state, stepId) ?? {}).some(
    answer => answer?.video?.isLoading || answer?.document?.isLoading,
  );
