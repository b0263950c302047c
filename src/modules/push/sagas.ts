import { api } from '#/core/api/api';
import { ApiClient } from '#/core/api/ApiClient';
import { toFormData } from '#/core/api/forms';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { NotificationService, type PushNotificationData } from '#/core/services/NotificationService';
import { clearStore } from '#/core/session/authActions';
import {
  isUserAuthenticatedSelector,
  subdomainSelector,
  tokensSelector,
} from '#/core/session/authenticationSelectors';
import { call, fork, type Saga, put, select, take, takeEvery, type WatcherList } from '#/core/store/effects';
import { isStartingSelector } from '#/core/store/flags';
import { goOnline } from '#/core/store/offlineQueue';
import { primaryColorSelector } from '#/kit/theme/customization';
import { receiveDirectMessage } from '#/modules/community';
import { device } from '#/platform/device';

import {
  disablePushToken,
  filterNotification,
  handleNotification,
  refreshPushToken,
  sendPushToken,
  storePushToken,
} from './actions';
import { confirmedPushTokenSelector } from './selectors';

/** The backend uses this service name for every platform. */
const FCM_SERVICE = 'fcm';
const DEVICE = { service: FCM_SERVICE, os: device.system === 'ios' ? 'ios' : 'android' };

export function* sendPushTokenSaga(): Saga {
  const token = yield* call(NotificationService.getPushToken);
  if (!token) return;
  // Stored at once, so that a sign-out can unregister it even if the response is lost.
  yield* put(storePushToken(token, true));
  try {
    const isAccepted = yield* api.post('/users/saveDeviceToken', { token, ...DEVICE });
    if (isAccepted === true) yield* put(storePushToken(token));
  } catch {
    // The next launch sends an unconfirmed token again.
  }
}

/** Stores the device token only after the backend accepts it, so the next launch retries. */
export function* refreshPushTokenSaga(): Saga {
  const oldToken = yield* select(confirmedPushTokenSelector);
  const token = yield* call(NotificationService.getPushToken);
  if (!token || token === oldToken) return;
  try {
    const isAccepted = oldToken
      ? yield* api.post('/users/replaceDeviceToken', { ...DEVICE, newToken: token, oldToken })
      : yield* api.post('/users/saveDeviceToken', { ...DEVICE, token });
    if (isAccepted === true) yield* put(storePushToken(token));
  } catch (error) {
    console.warn('Failed to refresh the push token', error);
  }
}

function* unregisterToken(token: string): Saga {
  const form = toFormData({ token, service: FCM_SERVICE });
  const tokens = yield* select(tokensSelector);
  const subdomain = yield* select(subdomainSelector);
  try {
    // `api` may first refresh the company's settings, but the store is about to be cleared.
    yield* call(ApiClient.sendWithToken, 'POST', '/users/disableDeviceToken', form, tokens, subdomain);
  } catch {
    // The user is signing out: no error message and no retry.
  }
}

export function* disablePushTokenSaga({ payload: { token } }: ReturnType<typeof disablePushToken>): Saga {
  // Forked, because the next learner may sign in before a slow server responds.
  if (token) yield* fork(unregisterToken, token);
  // The sign-out clears the store next.
  yield* take(clearStore);
  // The backend may have a token that was never stored, and an expired session can't unregister one. It would
  // keep sending private messages.
  while (!(yield* select(isUserAuthenticatedSelector))) {
    if (yield* call(NotificationService.deletePushToken)) return;
    // Deleting the token needs a connection.
    yield* take(goOnline);
  }
}

/** A device may still receive messages for the user who was signed in before. */
function* isForThisUser({ userId, type = '' }: PushNotificationData): Saga<boolean> {
  const { accessToken, refreshToken } = yield* select(tokensSelector);
  const ownId = yield* select(userIdSelector);
  if (!accessToken || !refreshToken || !ownId || !userId) return false;
  return (
    parseInt(String(ownId), 10) === parseInt(String(userId), 10) &&
    NotificationService.getValidNotificationsTypes().includes(String(type))
  );
}

export function* filterNotificationSaga({ payload }: ReturnType<typeof filterNotification>): Saga {
  const { title = '', body = '', data, notificationId } = payload;
  if (!(yield* isForThisUser(data))) return;
  const { type, talkId } = data;
  if (type === 'communityDirectMessage' && talkId && (yield* receiveDirectMessage(talkId))) return;
  const color = yield* select(primaryColorSelector);
  yield* call(NotificationService.createAndDisplayNotification, title, body, data, notificationId, color);
}

export function* handleNotificationSaga({ payload }: ReturnType<typeof handleNotification>): Saga {
  // Start-up may sign the learner out, or fetch a missing profile.
  while (yield* select(isStartingSelector)) yield* take('APP_DISPATCH_LOADING');
  if (yield* isForThisUser(payload.data)) NotificationService.handleSelectedNotification(payload.data);
}

export const pushSaga: WatcherList = [
  takeEvery(sendPushToken, sendPushTokenSaga),
  takeEvery(handleNotification, handleNotificationSaga),
  takeEvery(filterNotification, filterNotificationSaga),
  takeEvery(disablePushToken, disablePushTokenSaga),
  takeEvery(refreshPushToken, refreshPushTokenSaga),
];
