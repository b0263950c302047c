import { createReducer } from '@reduxjs/toolkit';

import { storeRestored } from '#/core/store/persistence';
import type { ById, Id } from '#/modules/learning';

import {
  insertCommentRef,
  insertSubCommentRef,
  storeStepComments,
  storeStepCommentsItems,
  updateComment,
} from './actions';
import type { StepCommentsEntry } from './types';

type StepCommentsState = ById<StepCommentsEntry>;

const initialState: StepCommentsState = {};

/** A comment can be posted on a step whose list never loaded. */
const entryOf = (state: StepCommentsState, stepId: Id) => (state[stepId] ??= { list: [], items: {} });

const commentOf = (state: StepCommentsState, stepId: Id, commentId: number) =>
  (entryOf(state, stepId).items[commentId] ??= { commentId, parentCommentId: null });

/** A refresh may bring a new comment before the response to its post. */
const append = (ids: number[], id: number) => {
  if (!ids.includes(id)) ids.push(id);
};

export const stepCommentsReducer = createReducer(initialState, builder => {
  builder
    // A request does not survive a restart.
    .addCase(storeRestored, state => {
      for (const entry of Object.values(state)) {
        for (const comment of Object.values(entry?.items ?? {})) delete comment?.subCommentsLoading;
      }
    })
    .addCase(storeStepComments, (state, { payload: { stepId, list }, meta }) => {
      Object.assign(entryOf(state, stepId), { list, lastFetchDate: meta.now });
    })
    .addCase(storeStepCommentsItems, (state, { payload: { stepId, items } }) => {
      for (const [id, item] of Object.entries(items)) {
        Object.assign(commentOf(state, stepId, Number(id)), item);
      }
    })
    .addCase(updateComment, (state, { payload: { stepId, commentId, commentData } }) => {
      Object.assign(commentOf(state, stepId, commentId), commentData);
    })
    .addCase(insertCommentRef, (state, { payload: { stepId, commentId } }) => {
      append(entryOf(state, stepId).list, commentId);
    })
    .addCase(insertSubCommentRef, (state, { payload: { stepId, parentCommentId, commentId } }) => {
      append((commentOf(state, stepId, parentCommentId).subCommentsList ??= []), commentId);
    });
});
