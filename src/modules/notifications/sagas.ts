import { api } from '#/core/api/api';
import type { ServerList } from '#/core/api/values';
import { put, type Saga, select, takeLatest, type WatcherList } from '#/core/store/effects';
import { fetchOrUseStored, withFailureToast } from '#/core/store/failures';
import { storeFlag, withFlag } from '#/core/store/flags';
import { waitForIdle } from '#/core/store/idle';

import { fetchNotifications, refreshNotifications, storeNotifications } from './actions';
import { FLAGS } from './constants';
import type { InAppNotification } from './formatters';
import { lastFetchDateSelector } from './selectors';

function* requestNotifications(): Saga {
  const response = yield* api.get<ServerList<InAppNotification>>(
    '/notifications/getCurrentUserNotifications',
  );
  yield* put(storeNotifications(response));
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
  takeLatest<ReturnType<typeof fetchNotifications | typeof refreshNotifications>>(
    [fetchNotifications, refreshNotifications],
    action =>
      fetchNotifications.match(action)
        ? withFlag(FLAGS.LOADING, load())
        : withFlag(FLAGS.REFRESHING, refresh()),
  ),
];
