import { createAction, createReducer } from '@reduxjs/toolkit';

import { checkLocale } from '#/core/i18n/locales';
import type { RootState } from '#/core/store/state';
import { deviceLocale } from '#/platform/locale';

/** The user picked another language. */
export const updateLocale = createAction('UPDATE_LOCALE', (locale: string) => ({ payload: { locale } }));
export const storeLocale = createAction('STORE_LOCALE', (locale: string) => ({ payload: { locale } }));

type LocaleState = { currentLocale: string | null };

const initialState: LocaleState = { currentLocale: null };

export const localeReducer = createReducer(initialState, builder => {
  builder.addCase(storeLocale, (state, { payload }) => {
    state.currentLocale = payload.locale;
  });
});

export const currentLocaleSelector = (state: RootState) =>
  checkLocale(state.locale.currentLocale ?? deviceLocale());
