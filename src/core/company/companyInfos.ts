/*
 * Keeps the company's server data in one Redux slice that is replaced whole. The action's prepare
 * callback packs six positional arguments into a payload, and the reducer stores that payload with
 * the time it arrived. Until the first store, every part is null, the date included.
 */
import { createAction, createReducer } from '@reduxjs/toolkit';

export type SettingValue = string | number | boolean | readonly unknown[];

/** A section is off only when `activated` is exactly false. */
export type SettingsSection = Record<string, SettingValue | null | undefined>;
export type CompanySettings = Partial<Record<string, SettingsSection>>;

type ServerRecord = Record<string, unknown>;

export type CompanyInfosState = {
  company: ServerRecord | null;
  infos: (ServerRecord & { companyId?: number | string | null }) | null;
  plans: ServerRecord | null;
  versions: ServerRecord | null;
  settings: CompanySettings | null;
  ldaps: ServerRecord | null;
  lastFetchDate: number | null;
};

/** Request state of the sign-up form's settings. */
export const FLAGS = {
  FETCH_COMPANY_SETTINGS_LOADING: 'FETCH_COMPANY_SETTINGS_LOADING',
  FETCH_COMPANY_SETTINGS_ERROR: 'FETCH_COMPANY_SETTINGS_ERROR',
} as const;

/**
 * The order of the arguments matters: most share the type ServerRecord or null, so swapping two of
 * them would still compile.
 */
export const storeCompanyInfos = createAction(
  'STORE_COMPANY_INFOS',
  (
    company: CompanyInfosState['company'],
    infos: CompanyInfosState['infos'],
    plans: CompanyInfosState['plans'],
    versions: CompanyInfosState['versions'],
    settings: CompanyInfosState['settings'],
    ldaps: CompanyInfosState['ldaps'],
  ) => ({ payload: { company, infos, plans, versions, settings, ldaps } }),
);

const initialState: CompanyInfosState = {
  company: null,
  infos: null,
  plans: null,
  versions: null,
  settings: null,
  ldaps: null,
  lastFetchDate: null,
};

export const companyInfosReducer = createReducer(initialState, builder => {
  // The previous state is dropped, so a part passed as null clears what was stored before.
  builder.addCase(storeCompanyInfos, (_, { payload }) => ({ ...payload, lastFetchDate: Date.now() }));
});
