import { createSelector } from '@reduxjs/toolkit';

import { settingGenerator } from '#/core/company/companySettingsSelectors';
import { isBexaHiddenSelector } from '#/core/profile/profileSelectors';
import type { RootState } from '#/core/store/state';

/** The company offers the coach in the app and the learner has not hidden it. */
export const isBexaActivatedSelector = createSelector(
  settingGenerator('bot', 'activated'),
  settingGenerator('bot', 'widget'),
  isBexaHiddenSelector,
  (activated, widget, isHidden) => Boolean(activated && widget && !isHidden),
);

export const unReadMessageSelector = (state: RootState) => state.bot.unreadMessage;
export const unseenMessageSelector = (state: RootState) => state.bot.unseenMessage;

export const bexaNotificationCountSelector = (state: RootState) =>
  unseenMessageSelector(state) || unReadMessageSelector(state);
