import { createAction } from '@reduxjs/toolkit';

import type { ById, Id } from '#/modules/learning';

import type { StepComment } from './types';

const prepareStep = (stepId: Id) => ({ payload: { stepId } });

export const fetchStepComments = createAction('FETCH_STEP_COMMENTS', prepareStep);
export const refreshStepComments = createAction('REFRESH_STEP_COMMENTS', prepareStep);

export const storeStepComments = createAction('STORE_STEP_COMMENTS', (stepId: Id, list: number[]) => ({
  payload: { stepId, list },
  meta: { now: Date.now() },
}));

export const storeStepCommentsItems = createAction(
  'STORE_STEP_COMMENTS_ITEMS',
  (stepId: Id, items: ById<StepComment>) => ({ payload: { stepId, items } }),
);

/** `content` is the text as typed. */
export const postStepComments = createAction(
  'POST_STEP_COMMENTS',
  (stepId: Id, content: string, idParent: number | null) => ({ payload: { stepId, content, idParent } }),
);

export const updateComment = createAction(
  'UPDATE_STEP_COMMENT',
  (stepId: Id, commentId: number, commentData: Partial<StepComment>) => ({
    payload: { stepId, commentId, commentData },
  }),
);

export const fetchSubComments = createAction(
  'FETCH_STEP_SUBCOMMENTS',
  (stepId: Id, parentCommentId: number) => ({
    payload: { stepId, parentCommentId },
  }),
);

export const insertCommentRef = createAction('INSERT_STEP_COMMENT_REF', (stepId: Id, commentId: number) => ({
  payload: { stepId, commentId },
}));

export const insertSubCommentRef = createAction(
  'INSERT_STEP_SUBCOMMENT_REF',
  (stepId: Id, parentCommentId: number, commentId: number) => ({
    payload: { stepId, parentCommentId, commentId },
  }),
);
