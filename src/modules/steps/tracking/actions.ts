import { createAction } from '@reduxjs/toolkit';

import { noPayload } from '#/core/store/noPayload';
import { ACTIVITY_TYPE, PING_TYPE } from '#/core/store/offlineQueue';
import type { Id } from '#/modules/learning';

export const STEP_ACTIVITY = 'training.step.activity';

/** Each ping stands for this much time on a step. */
export const PING_INTERVAL = 10_000;

const meta = { queueIfOffline: true };

const prepareState = (stepId: Id, stepType: string, trainingId: Id) => ({
  payload: { stepId, stepType, trainingId },
  meta,
});

export const sendUserstepstate = createAction('SEND_USERSTEPSTATE', prepareState);
export const updateUserstepstate = createAction('UPDATE_USERSTEPSTATE', prepareState);

export const updateSessionTime = createAction(PING_TYPE, (stepId: Id) => ({
  payload: { stepId },
  meta,
}));

export const sendStepData = createAction(ACTIVITY_TYPE, (stepId: Id, name: string, value: string) => ({
  payload: { stepId, name, value },
  meta,
}));

const prepareStep = (stepId: Id) => ({ payload: { stepId } });

export const startSessionTimeTracking = createAction('START_SESSION_TIME_TRACKING', prepareStep);
export const stopSessionTimeTracking = createAction('STOP_SESSION_TIME_TRACKING', noPayload);

export const initStepTracking = createAction(
  'INIT_STEP_TRACKING',
  (trainingId: Id, stepId: Id, stepType: string) => ({ payload: { trainingId, stepId, stepType } }),
);

export const storeTrackedStep = createAction('STORE_TRACKED_STEP', prepareStep);

/** The step's screen has closed. It does not affect a step that was opened in its place. */
export const stopStepTracking = createAction('STOP_STEP_TRACKING', prepareStep);
