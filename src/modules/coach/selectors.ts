import { createSelector } from '@reduxjs/toolkit';

import { settingGenerator } from '#/core/company/companySettingsSelectors';
import { isBexaHiddenSelector } from '#/core/profile/profileSelectors';

/** The company offers the coach in the app and the learner has not hidden it. */
export const isBexaActivatedSelector = createSelector(
  settingGenerator('bot', 'activated'),
  settingGenerator('bot', 'widget'),
  isBexaHiddenSelector,
  (activated, widget, isHidden) => Boolean(activated && widget && !isHidden),
);
