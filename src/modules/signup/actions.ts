import { createAction } from '@reduxjs/toolkit';

import type { CustomFields } from '#/core/profile/customFields';
import { noPayload } from '#/core/store/noPayload';

export type Languages = Record<string, { label: string }>;

export const fetchCompanyInfoSettings = createAction('FETCH_COMPANY_SETTINGS', noPayload);
export const fetchCustomFieldsAuth = createAction('FETCH_CUSTOM_FIELDS', noPayload);
export const storeCustomFieldsAuth = createAction('STORE_CUSTOM_FIELDS', (customFields: CustomFields) => ({
  payload: { customFields },
}));
export const fetchLanguages = createAction('FETCH_LANGUAGES', noPayload);
export const storeLanguages = createAction('STORE_LANGUAGES', (languages: Languages) => ({
  payload: { languages },
}));
