import { createAction } from '@reduxjs/toolkit';

import type { DownloadState } from '#/core/content/stepUtils';
import { noPayload } from '#/core/store/noPayload';

import type { PostedAnswer } from '../answers/formatters';
import type { ById, Id, StepNav } from '../types';
import { timestamp } from '../utils';
import { DISPLAY_OVERLAY_SWIPE } from './constants';
import type { StepContent, StepItem, UnconfirmedPost } from './types';

export const storeSteps = createAction('STORE_STEPS', (steps: ById<StepItem>) => ({ payload: { steps } }));

export const fetchStep = createAction(
  'FETCH_STEP',
  (trainingId: Id, stepId: Id, showContent: boolean = true, setTracking: boolean = true) => ({
    payload: { trainingId, stepId, showContent, setTracking },
  }),
);

export const storeStep = createAction('STORE_STEP', (stepId: Id, nav: StepNav, content?: StepContent) => ({
  payload: { stepId, nav, content },
  meta: timestamp(),
}));

export const storeStepOffline = createAction(
  'STORE_STEP_OFFLINE',
  (stepId: Id, downloadState?: DownloadState) => ({ payload: { stepId, downloadState } }),
);

/** What an attempt posts. Earlier versions queued their actions without it. */
export type SentAnswers = {
  attemptNumber?: number;
  questions?: PostedAnswer[];
  /** The time limit has run out, so the learner can't send the attempt again. */
  isTimeUp?: boolean;
  /** An earlier post got no answer, and the learner may still send the attempt again. */
  isHeld?: boolean;
};

/** `timeSpent` is in whole seconds. */
export const validateQuestions = createAction(
  'VALIDATE_QUESTIONS',
  (trainingId: Id, stepId: Id, stepType: string, timeSpent: number, answers: SentAnswers = {}) => ({
    payload: { trainingId, stepId, stepType, timeSpent, ...answers },
    meta: { queueIfOffline: true },
  }),
);

/** Does nothing if another attempt has been started since. */
export const endAttempt = createAction('steps/end-attempt', (stepId: Id, attemptNumber?: number) => ({
  payload: { stepId, attemptNumber },
}));

/** Without `secondsLeft`, the attempt can't be continued. */
export const storeSecondsLeft = createAction(
  'steps/store-seconds-left',
  (stepId: Id, secondsLeft?: number) => ({ payload: { stepId, secondsLeft } }),
);

export const storeStepUpload = createAction(
  'STORE_STEP_UPLOAD',
  (stepId: Id, fileName: string, fileUrl: string) => ({ payload: { stepId, fileName, fileUrl } }),
);

export const setQueuedStep = createAction('SET_QUEUED_STEP', (stepId: Id, isQueued: boolean) => ({
  payload: { stepId, isQueued },
}));

/** Without `unconfirmedPost`, the server has accepted the last one. */
export const storeUnconfirmedPost = createAction(
  'steps/store-unconfirmed-post',
  (stepId: Id, unconfirmedPost?: UnconfirmedPost) => ({ payload: { stepId, unconfirmedPost } }),
);

const prepareStep = (trainingId: Id, stepId: Id, stepType: string) => ({
  payload: { trainingId, stepId, stepType },
});

export const launchSprintStep = createAction('LAUNCH_SPRINT_STEP', prepareStep);
export const downloadStep = createAction('DOWNLOAD_STEP', prepareStep);

export const resetStepsOffline = createAction('RESET_STEPS_OFFLINE', noPayload);

export const resetProgressStepsOffline = createAction('RESET_PROGRESS_STEPS_OFFLINE', () => ({
  payload: {},
}));

export const removeDowloadedSteps = createAction('REMOVE_DOWNLOADED_STEPS', noPayload);

export const setDocumentDownloadState = createAction(
  'SET_DOCUMENT_DOWNLOAD_STATE',
  (stepId: Id, isDownloading: boolean) => ({ payload: { stepId, isDownloading } }),
);

export const displayOverlaySwipeAction = createAction(
  DISPLAY_OVERLAY_SWIPE,
  (displayOverlaySwipe: boolean) => ({
    payload: { displayOverlaySwipe },
  }),
);
