import { createAction } from '@reduxjs/toolkit';

import type { CustomFields } from '#/core/profile/customFields';

export type Languages = Record<string, { label: string }>;

export const fetchCompanyInfoSettings = createAction('FETCH_COMPANY_SETTINGS', () => ({ payload: {} }));
export const fetchCustomFieldsAuth = createAction('FETCH_CUSTOM_FIELDS', () => ({ payload: {} }));
export const storeCustomFieldsAuth = createAction('STORE_CUSTOM_FIELDS', (customFields: CustomFields) => ({
  payload: { customFields },
}));
export const fetchLanguages = createAction('FETCH_LANGUAGES', () => ({ payload: {} }));
export const storeLanguages = createAction('STORE_LANGUAGES', (languages: Languages) => ({
  payload: { languages },
}));
