import { createReducer } from '@reduxjs/toolkit';

import { storeNotifications } from './actions';
import { formatNotifications, type InAppNotification } from './formatters';

type NotificationsState = {
  lastFetchDate: number | null;
  list: number[];
  items: Record<number, InAppNotification>;
};

const initialState: NotificationsState = { lastFetchDate: null, list: [], items: {} };

export const notificationsReducer = createReducer(initialState, builder => {
  builder.addCase(storeNotifications, (_, { payload }) => ({
    ...formatNotifications(payload.notifications),
    lastFetchDate: Date.now(),
  }));
});
