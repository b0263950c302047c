import type { RootState } from '#/core/store/state';
import { answersSelector, type Id, stepSelector } from '#/modules/learning';

export const isAttemptOverSelector = (state: RootState, stepId: Id) =>
  stepSelector(state, stepId)?.isAttemptOver ?? false;

export const isUploadingSelector = (state: RootState, stepId: Id) =>
  Object.values(answersSelector(state, stepId) ?? {}).some(
    answer => answer?.video?.isLoading || answer?.document?.isLoading,
  );
