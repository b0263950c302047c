import { createAction } from '@reduxjs/toolkit';

import { noPayload } from '#/core/store/noPayload';
import type { Id, StepMode } from '#/modules/learning';

import type { OfflineValues, ScormData } from './types';

type Continuation = (() => void) | undefined;

const empty = noPayload;
const ofStep = (stepId: Id) => ({ payload: { stepId } });

export const storeServerUrl = createAction('STORE_SCORM_SERVER_URL', (url: string) => ({ payload: { url } }));
export const setupServer = createAction('SETUP_SCORM_SERVER', ofStep);
export const stopServer = createAction('STOP_SCORM_SERVER', ofStep);

type OnlinePlayer = {
  /** Called once the step's offline values were sent, or could not be. */
  onReady?: () => void;
  /** Called before the player is closed without a save. */
  onGiveUp?: () => void;
};

export const setupOnlineScorm = createAction(
  'SETUP_ONLINE_SCORM',
  (stepId: Id, player: OnlinePlayer = {}) => ({
    payload: { stepId, ...player },
  }),
);

export const storeScormData = createAction(
  'STORE_SCORM_DATA',
  (stepId: Id, userstepstateId: Id, data: ScormData, href?: string) => ({
    payload: { stepId, userstepstateId, data, href },
  }),
);

/** Stores the server's values, and drops the offline values that it has received as `sent`. */
export const resetScormData = createAction(
  'RESET_SCORM_DATA',
  (stepId: Id, data: ScormData, sent?: OfflineValues) => ({ payload: { stepId, data, sent } }),
);

export const storeScormItemSyncState = createAction(
  'STORE_SCORM_ITEM_SYNC_STATE',
  (stepId: Id, isSyncing: boolean = false) => ({ payload: { stepId, isSyncing } }),
);

export const storeScormItemQueuedState = createAction(
  'STORE_SCORM_ITEM_QUEUED_STATE',
  (stepId: Id, isQueued: boolean = false) => ({ payload: { stepId, isQueued } }),
);

export const resetProgressScormSync = createAction('RESET_PROGRESS_SCORM_SYNC', empty);

/** Removes every item that holds no unsent values. */
export const resetScorm = createAction('RESET_SCORM', empty);
export const resetScormById = createAction('RESET_SCORM_BY_ID', ofStep);

/** Brings the downloaded copy up to date with what was played online. */
export const refreshScormDownload = createAction('REFRESH_SCORM_DOWNLOAD', ofStep);

export const sendOfflineInfoToServer = createAction(
  'SEND_OFFLINE_SCORM_INFO_TO_SERVER',
  (trainingId: Id, stepId: Id) => ({ payload: { trainingId, stepId }, meta: { queueIfOffline: true } }),
);

export const storeOfflineData = createAction('STORE_SCORM_OFFLINE_DATA', (stepId: Id, data: ScormData) => ({
  payload: { stepId, data },
}));

export const storeOfflineUI = createAction('STORE_SCORM_OFFLINE_UI', (stepId: Id, UI: unknown) => ({
  payload: { stepId, UI },
}));

export const saveOfflineProgress = createAction(
  'SAVE_OFFLINE_SCORM_PROGRESS',
  (callback: Continuation, trainingId: Id, stepId: Id) => ({ payload: { callback, trainingId, stepId } }),
);

export const saveOnlineProgress = createAction(
  'SAVE_ONLINE_SCORM_PROGRESS',
  (callback: Continuation, trainingId: Id, stepId: Id, mode: StepMode) => ({
    payload: { callback, trainingId, stepId, mode },
  }),
);

export const sendOnlineUI = createAction(
  'SEND_SCORM_ONLINE_UI',
  (userstepstateId: Id, data: ScormData, stepId: Id) => ({ payload: { userstepstateId, data, stepId } }),
);

/** Has no `stepId`: the queue would hold the step's results back while the topic cannot be reached. */
export const sendOnlineData = createAction(
  'SEND_SCORM_ONLINE_DATA',
  (topic: string, message: string, playedStepId: Id) => ({ payload: { topic, message, playedStepId } }),
);

export const scormUIOnlineError = createAction('SCORM_UI_ONLINE_ERROR', empty);
export const scormUIOnlineSuccess = createAction('SCORM_UI_ONLINE_SUCCESS', empty);
export const saveOnlineProgressSkipped = createAction('SAVE_ONLINE_SCORM_PROGRESS_SKIPPED', empty);
