import { createReducer } from '@reduxjs/toolkit';

import type { Id } from '#/modules/learning';

import {
  resetProgressScormSync,
  resetScorm,
  resetScormById,
  resetScormData,
  storeOfflineData,
  storeOfflineUI,
  storeScormData,
  storeScormItemQueuedState,
  storeScormItemSyncState,
  storeServerUrl,
} from './actions';
import { hasUnsentValues } from './formatters';
import type { OfflineValues, ScormItem } from './types';

type ScormState = { serverUrl: string | null; items: Record<string, ScormItem> };

const initialState: ScormState = { serverUrl: null, items: {} };

const isEqual = (first: unknown, second: unknown): boolean => {
  if (typeof first !== 'object' || typeof second !== 'object' || !first || !second) return first === second;
  const others = new Map(Object.entries(second));
  const entries = Object.entries(first);
  return entries.length === others.size && entries.every(([key, value]) => isEqual(value, others.get(key)));
};

/**
 * Keeps what the package wrote while the request ran. If that includes a field of an interaction, the interaction's
 * id is kept too, because the next request needs both.
 */
const dropSent = ({ offlineData, offlineUIs }: ScormItem, sent: OfflineValues) => {
  const unsent = Object.keys(offlineData).filter(name => offlineData[name] !== sent.offlineData[name]);
  const kept = new Set(unsent.flatMap(name => [name, name.replace(/^(cmi\.interactions\.\d+\.).*/, '$1id')]));
  for (const name of Object.keys(offlineData)) if (!kept.has(name)) delete offlineData[name];
  offlineUIs.splice(0, sent.offlineUIs.length);
};

const changeItem = ({ items }: ScormState, stepId: Id, change: (item: ScormItem) => unknown) => {
  const item = items[stepId];
  if (item) change(item);
};

export const scormReducer = createReducer(initialState, builder => {
  builder
    .addCase(storeServerUrl, (state, { payload }) => {
      state.serverUrl = payload.url;
    })
    .addCase(storeScormData, ({ items }, { payload: { stepId, userstepstateId, data, href } }) => {
      const item = items[stepId];
      if (!item || Number(item.userstepstateId) !== Number(userstepstateId)) {
        items[stepId] = { userstepstateId, data, href, offlineData: {}, offlineUIs: [] };
        return;
      }
      item.href = href;
      // Unsent values keep the `data` that their time is measured against.
      if (!hasUnsentValues(item)) item.data = data;
    })
    .addCase(resetScormData, (state, { payload: { stepId, data, sent } }) =>
      changeItem(state, stepId, item => {
        item.data = data;
        dropSent(item, sent ?? item);
      }),
    )
    .addCase(storeScormItemSyncState, (state, { payload: { stepId, isSyncing } }) =>
      changeItem(state, stepId, item => Object.assign(item, { isSyncing })),
    )
    .addCase(storeScormItemQueuedState, (state, { payload: { stepId, isQueued } }) =>
      changeItem(state, stepId, item => Object.assign(item, { isQueued })),
    )
    .addCase(storeOfflineData, (state, { payload: { stepId, data } }) =>
      changeItem(state, stepId, item => Object.assign(item.offlineData, data)),
    )
    .addCase(storeOfflineUI, (state, { payload: { stepId, UI } }) =>
      changeItem(state, stepId, ({ offlineUIs }) => {
        if (!isEqual(offlineUIs.at(-1), UI)) offlineUIs.push(UI);
      }),
    )
    .addCase(resetProgressScormSync, ({ items }) => {
      for (const item of Object.values(items)) delete item.isSyncing;
    })
    .addCase(resetScorm, state => {
      state.serverUrl = null;
      state.items = Object.fromEntries(
        Object.entries(state.items).filter(([, item]) => hasUnsentValues(item)),
      );
    })
    .addCase(resetScormById, ({ items }, { payload }) => {
      delete items[payload.stepId];
    });
});
