import { createSelector } from '@reduxjs/toolkit';

import { toUrlEncoded } from '#/core/api/forms';
import { settingGenerator } from '#/core/company/companySettingsSelectors';
import { getScreenState, TYPE_IMAGE } from '#/core/media/fileUtils';
import { fileUriByScreenFormatter } from '#/core/media/mediaUriFormatters';
import type { RootState } from '#/core/store/state';

import { MEDIA_SCREEN, type ScreenType } from './constants';
import { buildFiltersQueryParams, getValidFiltersValue } from './filters';

export const screenSelector = (state: RootState, screenType: ScreenType) => state.objectives[screenType];
export const itemSelector = (state: RootState, screenType: ScreenType, id: number) =>
  state.objectives[screenType].items[id];

/** The cached copy, if there is one. */
export const imageUrlSelector = (state: RootState, url: string) =>
  fileUriByScreenFormatter(getScreenState(state, TYPE_IMAGE, MEDIA_SCREEN), url);

export const levelsSelector = (state: RootState) => state.objectives.levels;

export const isGamificationActivatedSelector = createSelector(
  [settingGenerator('objectives', 'activated_gamification')],
  Boolean,
);

export const selectedFilterSelector = (state: RootState) => state.objectives.selectedFilters;
export const filtersOptionsSelector = (state: RootState) => state.objectives.filtersOptions;

export const selectedFiltersValueSelector = createSelector(
  [selectedFilterSelector, filtersOptionsSelector],
  getValidFiltersValue,
);

/** Equal for filters that give the same results, and empty without any. */
export const filtersKeySelector = createSelector([selectedFilterSelector], filters =>
  toUrlEncoded(buildFiltersQueryParams(filters)),
);

export const hasFiltersSelector = (state: RootState) => filtersKeySelector(state) !== '';
