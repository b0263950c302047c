import { createFlagSelector } from '#/core/store/flags';
import type { RootState } from '#/core/store/state';
import { answersSelector, type Id, stepSelector } from '#/modules/learning';

import { EXAM_VIDEO_LOADING } from './constants';

const isVideoUploadingSelector = createFlagSelector(EXAM_VIDEO_LOADING);

export const isAttemptOverSelector = (state: RootState, stepId: Id) =>
  stepSelector(state, stepId)?.isAttemptOver ?? false;

export const isUploadingSelector = (state: RootState, stepId: Id) =>
  isVideoUploadingSelector(state) ||
  Object.values(answersSelector(state, stepId) ?? {}).some(
    answer => answer?.video?.isLoading || answer?.document?.isLoading,
  );
