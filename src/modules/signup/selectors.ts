import { createSelector } from '@reduxjs/toolkit';

import { i18n } from '#/core/i18n/i18n';
import { toFormItems } from '#/core/profile/customFields';
import type { RootState } from '#/core/store/state';

const languagesSelector = (state: RootState) => state.settings.languages;

export const customFieldsSelector = (state: RootState) => state.settings.customFields;

/** The language picker's options. The first means "no selection". */
export const languagesGenerator = () =>
  createSelector(languagesSelector, (languages = {}) => [
    { value: '', label: i18n.t('language') },
    ...Object.entries(languages)
      .map(([value, { label }]) => ({ value, label }))
      .sort((a, b) => a.label.localeCompare(b.label, i18n.locale)),
  ]);

export const authCustomFieldsGenerator = () =>
  createSelector(customFieldsSelector, (customFields = {}) => toFormItems(customFields));
