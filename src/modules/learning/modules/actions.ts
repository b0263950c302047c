import { createAction } from '@reduxjs/toolkit';

import type { DownloadState } from '#/core/content/stepUtils';
import { noPayload } from '#/core/store/noPayload';

import type { ById, Id, StepNav } from '../types';
import { timestamp } from '../utils';
import type { ModuleItem } from './types';

export const storeModules = createAction('STORE_MODULES', (modules: ById<ModuleItem>) => ({
  payload: { modules },
}));

export const storeSessionsList = createAction(
  'STORE_SESSIONS_LIST',
  (moduleId: Id, list: number[], nav: StepNav) => ({ payload: { moduleId, list, nav }, meta: timestamp() }),
);

export const storeModuleOffline = createAction(
  'STORE_MODULE_OFFLINE',
  (moduleId: Id, downloadState?: DownloadState) => ({ payload: { moduleId, downloadState } }),
);

export const resetModulesOffline = createAction('RESET_MODULES_OFFLINE', noPayload);

export const resetProgressModulesOffline = createAction('RESET_PROGRESS_MODULES_OFFLINE', () => ({
  payload: {},
}));

export const downloadSessions = createAction('DOWNLOAD_SESSIONS', (trainingId: number, moduleId: number) => ({
  payload: { trainingId, moduleId },
}));
