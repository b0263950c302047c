import { createReducer, freeze, original } from '@reduxjs/toolkit';

import { deepMerge } from '#/core/store/deepMerge';

import { storeInitialAnswers } from '../answers/actions';
import type { ById, Id } from '../types';
import { clearDownloadStates } from '../utils';
import {
  displayOverlaySwipeAction,
  endAttempt,
  resetProgressStepsOffline,
  resetStepsOffline,
  setDocumentDownloadState,
  setQueuedStep,
  storeSecondsLeft,
  storeStep,
  storeStepOffline,
  storeSteps,
  storeStepUpload,
  storeUnconfirmedPost,
} from './actions';
import type { StepItem } from './types';

export type StepsState = {
  items: ById<StepItem>;
  /** The questions screen still shows its one-time swipe hint. */
  displayOverlaySwipe: boolean;
};

const initialState: StepsState = { items: {}, displayOverlaySwipe: true };

/** Copies and freezes the map itself: Immer would walk through every stored step twice. */
const updateStep = (state: StepsState, stepId: Id, fields: StepItem) => {
  const { items } = original(state) ?? state;
  state.items = freeze({ ...items, [stepId]: { ...items[stepId], ...fields } });
};

export const stepsReducer = createReducer(initialState, builder => {
  builder
    .addCase(storeSteps, (state, { payload }) => {
      state.items = deepMerge(state.items, payload.steps);
    })
    .addCase(storeStep, (state, { payload: { stepId, nav, content }, meta }) => {
      updateStep(state, stepId, { nav, content, lastFetchDate: meta.now, hasNewResult: false });
    })
    .addCase(storeStepOffline, (state, { payload: { stepId, downloadState } }) => {
      updateStep(state, stepId, { downloadState });
    })
    .addCase(resetStepsOffline, state => clearDownloadStates(state.items))
    .addCase(resetProgressStepsOffline, state => clearDownloadStates(state.items, 'in_progress'))
    .addCase(setQueuedStep, (state, { payload: { stepId, isQueued } }) => {
      updateStep(state, stepId, { isQueued });
    })
    .addCase(storeInitialAnswers, (state, { payload: { stepId } }) => {
      const attemptNumber = (state.items[stepId]?.attemptNumber ?? 0) + 1;
      updateStep(state, stepId, { attemptNumber, isAttemptOver: false, secondsLeft: undefined });
    })
    .addCase(storeSecondsLeft, (state, { payload: { stepId, secondsLeft } }) => {
      updateStep(state, stepId, { secondsLeft });
    })
    .addCase(endAttempt, (state, { payload: { stepId, attemptNumber } }) => {
      const isLast = state.items[stepId]?.attemptNumber === attemptNumber;
      if (isLast) updateStep(state, stepId, { isAttemptOver: true });
    })
    .addCase(storeUnconfirmedPost, (state, { payload: { stepId, unconfirmedPost } }) => {
      updateStep(state, stepId, { unconfirmedPost, hasNewResult: !unconfirmedPost });
    })
    .addCase(setDocumentDownloadState, (state, { payload: { stepId, isDownloading } }) => {
      updateStep(state, stepId, { isDocumentDownloading: isDownloading });
    })
    .addCase(storeStepUpload, (state, { payload: { stepId, fileName, fileUrl } }) => {
      const content = state.items[stepId]?.content;
      if (content?.kind !== 'fileupload') return;
      updateStep(state, stepId, { status: 'success', content: { ...content, name: fileName, url: fileUrl } });
    })
    .addCase(displayOverlaySwipeAction, (state, { payload }) => {
      state.displayOverlaySwipe = payload.displayOverlaySwipe;
    });
});
