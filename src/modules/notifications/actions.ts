import { createAction } from '@reduxjs/toolkit';

import type { InAppNotification } from './formatters';

export const FLAGS = {
  LOADING: 'NOTIFICATIONS_LOADING',
  REFRESHING: 'NOTIFICATIONS_REFRESHING',
  ERROR: 'NOTIFICATIONS_ERROR',
} as const;

export const fetchNotifications = createAction('FETCH_NOTIFICATIONS');
export const refreshNotifications = createAction('REFRESH_NOTIFICATIONS');
export const storeNotifications = createAction(
  'STORE_NOTIFICATIONS',
  (notifications: InAppNotification[] | null) => ({ payload: { notifications } }),
);
