import { createReducer } from '@reduxjs/toolkit';

import type { CustomFields } from '#/core/profile/customFields';

import { type Languages, storeCustomFieldsAuth, storeLanguages } from './actions';

type SettingsState = { languages?: Languages; customFields?: CustomFields };

const initialState: SettingsState = {};

export const settingsReducer = createReducer(initialState, builder => {
  builder
    .addCase(storeLanguages, (state, { payload }) => {
      state.languages = payload.languages;
    })
    .addCase(storeCustomFieldsAuth, (state, { payload }) => {
      state.customFields = payload.customFields;
    });
});
