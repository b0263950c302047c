import { createReducer } from '@reduxjs/toolkit';

import type { CustomFields } from '#/core/profile/customFields';

import { type Languages, storeCustomFieldsAuth, storeLanguages } from './actions';

export const FLAGS = {
  FETCH_LANGUAGES_LOADING: 'FETCH_LANGUAGES_LOADING',
  FETCH_LANGUAGES_ERROR: 'FETCH_LANGUAGES_ERROR',
  FETCH_CUSTOM_FIELDS_LOADING: 'FETCH_CUSTOM_FIELDS_LOADING',
  FETCH_CUSTOM_FIELDS_ERROR: 'FETCH_CUSTOM_FIELDS_ERROR',
} as const;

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
