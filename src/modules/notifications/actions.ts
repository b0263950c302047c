import { createAction } from '@reduxjs/toolkit';

import type { ServerList } from '#/core/api/values';

import type { InAppNotification } from './formatters';

export const fetchNotifications = createAction('FETCH_NOTIFICATIONS');
export const refreshNotifications = createAction('REFRESH_NOTIFICATIONS');
export const storeNotifications = createAction(
  'STORE_NOTIFICATIONS',
  (notifications: ServerList<InAppNotification>) => ({ payload: { notifications } }),
);
