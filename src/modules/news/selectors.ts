import { createSelector } from '@reduxjs/toolkit';

import { settingGenerator } from '#/core/company/companySettingsSelectors';
import { isRTLMode } from '#/core/i18n/locales';
import { getScreenState, TYPE_IMAGE } from '#/core/media/fileUtils';
import { fileUriByScreenFormatter } from '#/core/media/mediaUriFormatters';
import { createFlagSelector } from '#/core/store/flags';
import type { RootState } from '#/core/store/state';
import { device } from '#/platform/device';

import { FLAGS } from './constants';

export const MEDIA_SCREEN = 'news';

const listSelector = (state: RootState) => state.news.list;

export const newsSelector = createSelector(
  [listSelector, (state: RootState) => getScreenState(state, TYPE_IMAGE, MEDIA_SCREEN)],
  (list, files) => {
    const news = list.map(item => ({ ...item, image: fileUriByScreenFormatter(files, item.image) }));
    return isRTLMode() && device.system === 'android' ? news.reverse() : news;
  },
);

export const hasNewsSelector = (state: RootState) => listSelector(state).length > 0;

export const isNewsConfigActivated = createSelector([settingGenerator('customization', 'news')], setting =>
  Boolean(setting),
);

export const isNewsLoadingSelector = createFlagSelector(FLAGS.LOADING, true);
export const isNewsRefreshingSelector = createFlagSelector(FLAGS.REFRESHING);
