import { createSelector } from '@reduxjs/toolkit';

import type { RootState } from '#/core/store/state';
import type { Id } from '#/modules/learning';

import type { CommentWithReplies, StepCommentsEntry } from './types';

const stepCommentsSelector = (state: RootState, stepId: Id) => state.stepcomments[stepId];

const stepCommentsByPropsSelector = (state: RootState, { stepId }: { stepId: Id }) =>
  stepCommentsSelector(state, stepId);

const stepCommentSubSelector = (entry: StepCommentsEntry | undefined, commentId: number) =>
  entry?.items[commentId];

export const stepCommentsForDialogGenerator = () =>
  createSelector([stepCommentsByPropsSelector], (entry): CommentWithReplies[] => {
    const resolve = (ids: number[] = []) => ids.flatMap(id => stepCommentSubSelector(entry, id) ?? []);
    return resolve(entry?.list).map(comment => ({
      ...comment,
      subComments: resolve(comment.subCommentsList),
    }));
  });

export const commentsLastFetchDateSelector = (state: RootState, stepId: Id) =>
  stepCommentsSelector(state, stepId)?.lastFetchDate ?? null;
