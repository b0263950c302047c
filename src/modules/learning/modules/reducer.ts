import { createReducer } from '@reduxjs/toolkit';

import { deepMerge } from '#/core/store/deepMerge';

import type { ById } from '../types';
import { clearDownloadStates } from '../utils';
import {
  resetModulesOffline,
  resetProgressModulesOffline,
  storeModuleOffline,
  storeModules,
  storeSessionsList,
} from './actions';
import type { ModuleItem } from './types';

export type ModulesState = { items: ById<ModuleItem> };

const initialState: ModulesState = { items: {} };

export const modulesReducer = createReducer(initialState, builder => {
  builder
    .addCase(storeModules, (state, { payload }) => {
      state.items = deepMerge(state.items, payload.modules);
    })
    .addCase(storeSessionsList, ({ items }, { payload: { moduleId, list, nav }, meta }) => {
      items[moduleId] = { ...items[moduleId], nav, sessions: { list, lastFetchDate: meta.now } };
    })
    .addCase(storeModuleOffline, ({ items }, { payload: { moduleId, downloadState } }) => {
      items[moduleId] = { ...items[moduleId], downloadState };
    })
    .addCase(resetModulesOffline, state => clearDownloadStates(state.items))
    .addCase(resetProgressModulesOffline, state => clearDownloadStates(state.items, 'in_progress'));
});
