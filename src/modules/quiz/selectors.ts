import { hasQueuedEntriesSelector } from '#/core/store/offlineQueue';
import type { RootState } from '#/core/store/state';
import {
  answerSelector,
  answersSelector,
  areAnswersCurrentSelector,
  type Id,
  stepSelector,
  validateQuestions,
} from '#/modules/learning';

export const isAttemptOverSelector = (state: RootState, stepId: Id) =>
  stepSelector(state, stepId)?.isAttemptOver ?? false;

/** Whether the learner left an attempt that was neither sent nor replaced by other questions. */
export const isAttemptUnfinishedSelector = (state: RootState, stepId: Id) =>
  !isAttemptOverSelector(state, stepId) &&
  !hasQueuedEntriesSelector(state, stepId, validateQuestions.type) &&
  areAnswersCurrentSelector(state, stepId);

export const isUploadingSelector = (state: RootState, stepId: Id) =>
  Object.values(answersSelector(state, stepId) ?? {}).some(
    answer => answer?.video?.isLoading || answer?.document?.isLoading,
  );

/** Whether an answer's video is uploaded or uploading. A new recording replaces it only once it is sent. */
export const hasSentVideoSelector = (state: RootState, stepId: Id, answerId: Id) => {
  const video = answerSelector(state, stepId, answerId)?.video;
  return Boolean(video?.isLoading || video?.fileId);
};
