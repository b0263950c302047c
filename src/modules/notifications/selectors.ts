import { createSelector } from '@reduxjs/toolkit';

import { createFlagSelector } from '#/core/store/flags';
import type { RootState } from '#/core/store/state';

import { FLAGS } from './constants';
import { formatNotificationForDisplay } from './formatters';

export const notificationsSelector = createSelector(
  [(state: RootState) => state.notifications],
  ({ list, items }) => list.flatMap(id => formatNotificationForDisplay(items[id]) ?? []),
);

export const lastFetchDateSelector = (state: RootState) => state.notifications.lastFetchDate;

export const isLoadingSelector = createFlagSelector(FLAGS.LOADING, true);
