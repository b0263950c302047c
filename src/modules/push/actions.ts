/*
 * Defines the actions of the push module. The reducer handles `storePushToken`, and each of the
 * others starts a saga.
 */
import { createAction } from '@reduxjs/toolkit';

import type { PushNotificationData } from '#/core/services/NotificationService';
import { noPayload } from '#/core/store/noPayload';

/**
 * A token counts as confirmed unless the caller says otherwise. `sendPushTokenSaga` stores it as
 * unconfirmed before its request and again without the flag once the backend accepts it.
 */
export const storePushToken = createAction(
  'STORE_PUSH_TOKEN',
  (pushToken: string, isUnconfirmed: boolean = false) => ({
    payload: { pushToken, isUnconfirmed },
  }),
);
export const sendPushToken = createAction('SEND_PUSH_TOKEN', noPayload);
export const refreshPushToken = createAction('REFRESH_PUSH_TOKEN', noPayload);
/**
 * The token travels in the payload because the sign-out clears the store. With null there is no
 * request, but the device's token is still deleted.
 */
export const disablePushToken = createAction('DISABLE_PUSH_TOKEN', (token: string | null) => ({
  payload: { token },
}));

/** A push notification arrived while the app is in the foreground. */
export const filterNotification = createAction(
  'FILTER_NOTIFICATION',
  (
    title: string | undefined,
    body: string | undefined,
    data: PushNotificationData,
    notificationId: string | undefined,
  ) => ({ payload: { title, body, data, notificationId } }),
);

/** A notification was tapped, which may have launched the app. */
export const handleNotification = createAction('HANDLE_NOTIFICATION', (data: PushNotificationData) => ({
  payload: { data },
}));
