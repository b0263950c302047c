import { api } from '#/core/api/api';
import { put, type Saga, select, takeEvery, type WatcherList } from '#/core/store/effects';
import { fetchOrUseStored, withFailureToast } from '#/core/store/failures';
import { storeFlag, withFlag } from '#/core/store/flags';
import { waitForIdle } from '#/core/store/idle';
import { rememberRequest } from '#/core/store/lateResponses';

import { fetchNotifications, refreshNotifications, storeNotifications } from './actions';
import { FLAGS } from './constants';
import type { InAppNotification } from './formatters';
import { lastFetchDateSelector } from './selectors';

function* requestNotifications(): Saga {
  const mayReplace = rememberRequest();
  const response = yield* api.get<InAppNotification[] | null>('/notifications/getCurrentUserNotifications');
  if (mayReplace('notifications')) yield* put(storeNotifications(response));
}

function* load(): Saga {
  yield* waitForIdle();
  const lastFetchDate = yield* select(lastFetchDateSelector);
  yield* fetchOrUseStored(FLAGS.ERROR, lastFetchDate !== null, requestNotifications());
}

function* refresh(): Saga {
  const isRefreshed = yield* withFailureToast('Failed to refresh the notifications', requestNotifications());
  if (isRefreshed) yield* put(storeFlag(FLAGS.ERROR, false));
}

export const notificationsSaga: WatcherList = [
  takeEvery(fetchNotifications, () => withFlag(FLAGS.LOADING, load())),
  takeEvery(refreshNotifications, () => withFlag(FLAGS.REFRESHING, refresh())),
];
