/*
 * Reads the company's settings, id and last fetch date from the companyinfos state.
 * settingGenerator wraps formatSetting in a memoised selector for one section or one key.
 */
import { createSelector } from '@reduxjs/toolkit';

import type { CompanySettings, SettingsSection, SettingValue } from '#/core/company/companyInfos';
import type { RootState } from '#/core/store/state';

const settingsSelector = (state: RootState) => state.companyinfos.settings;
export const lastFetchDateSelector = (state: RootState) => state.companyinfos.lastFetchDate;

export const companyIdSelector = (state: RootState) => {
  // The id may arrive as a number or as text: 42 and "42" both give 42, while 0, null and an empty
  // string give undefined.
  const companyId = state.companyinfos.infos?.companyId;
  return companyId ? parseInt(String(companyId), 10) : undefined;
};

type Settings = CompanySettings | null | undefined;

/** Falsy values become null. Without a key, returns the whole section. */
export function formatSetting(settings: Settings, section: string): SettingsSection | null;
export function formatSetting(settings: Settings, section: string, key: string): SettingValue | null;
export function formatSetting(
  settings: Settings,
  section: string,
  key?: string,
): SettingsSection | SettingValue | null {
  const values = settings?.[section];
  if (!values || values.activated === false) return null;
  // A setting stored as false, 0 or an empty string can't be told from an absent one.
  return key === undefined ? values : values[key] || null;
}

export function settingGenerator(section: string): (state: RootState) => SettingsSection | null;
export function settingGenerator(section: string, key: string): (state: RootState) => SettingValue | null;
export function settingGenerator(
  section: string,
  key?: string,
): (state: RootState) => SettingsSection | SettingValue | null {
  // Each call builds a selector with its own cache, so the result should be kept and reused.
  return createSelector([settingsSelector], settings =>
    key === undefined ? formatSetting(settings, section) : formatSetting(settings, section, key),
  );
}
