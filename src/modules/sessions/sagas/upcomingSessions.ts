import { api } from '#/core/api/api';
import type { ServerList } from '#/core/api/values';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { put, type Saga, select, takeEvery, takeLatest, type WatcherList } from '#/core/store/effects';
import { fetchOrUseStored, refreshSilently, withFailureToast } from '#/core/store/failures';
import { storeFlag, withFlag } from '#/core/store/flags';
import { rememberRequest } from '#/core/store/lateResponses';
import type { Id } from '#/modules/learning';

import {
  addUpcomingSessionToCalendar,
  checkPendingSignature,
  fetchUpcomingSessions,
  recheckSignature,
  refreshUpcomingSessions,
  saveSignature,
  storeUpcomingSessions,
} from '../actions';
import { UPCOMING_FLAGS as FLAGS } from '../constants';
import { formatUpcomingSessions, type UpcomingSessionResponse } from '../formatters';
import { lastFetchDateSelector, upcomingSessionEventGenerator } from '../selectors';
import { addToCalendar } from './calendar';
import { checkPendingSignatureSaga, openPendingSignature, saveSignatureSaga } from './signature';

const MAX_SESSIONS = 25;

function* fetchList(openSessionId?: Id): Saga {
  const mayReplace = rememberRequest();
  const { list, items } = formatUpcomingSessions(
    yield* api.get<ServerList<UpcomingSessionResponse>>('/sessions/getUserUpcomingSessions', {
      limit: MAX_SESSIONS,
    }),
  );
  if (!mayReplace('upcoming sessions')) return;
  const stored = yield* select(state => state.upcomingsessions.items);
  const openSession = openSessionId && stored[openSessionId];
  yield* put(storeUpcomingSessions(list, openSession ? { [openSessionId]: openSession, ...items } : items));
}

function* load(): Saga {
  const lastFetchDate = yield* select(lastFetchDateSelector);
  yield* fetchOrUseStored(FLAGS.error, lastFetchDate !== null, fetchList());
}

function* refresh(openSessionId?: Id): Saga {
  if (yield* withFailureToast('Failed to refresh the upcoming sessions', fetchList(openSessionId))) {
    yield* put(storeFlag(FLAGS.error, false));
  }
}

export const upcomingSessionsSagas: WatcherList = [
  takeLatest(fetchUpcomingSessions, () => withFlag(FLAGS.loading, load())),
  takeLatest(refreshUpcomingSessions, ({ payload: { openSessionId, silent } }) =>
    silent
      ? refreshSilently(FLAGS.error, fetchList(openSessionId))
      : withFlag(FLAGS.refreshing, refresh(openSessionId)),
  ),
  takeEvery(addUpcomingSessionToCalendar, function* ({ payload }) {
    yield* addToCalendar(yield* select(upcomingSessionEventGenerator(), payload));
  }),
  takeEvery(checkPendingSignature, checkPendingSignatureSaga),
  takeLatest(recheckSignature, ({ payload }) =>
    openPendingSignature(payload.navigationParams, rememberRoute()),
  ),
  takeEvery(saveSignature, saveSignatureSaga),
];
