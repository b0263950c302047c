import { api } from '#/core/api/api';
import { put, type Saga, select, takeEvery, takeLatest, type WatcherList } from '#/core/store/effects';
import { fetchOrUseStored, withFailureToast } from '#/core/store/failures';
import { storeFlag, withFlag } from '#/core/store/flags';
import { rememberRequest } from '#/core/store/lateResponses';

import {
  addUpcomingSessionToCalendar,
  checkPendingSignature,
  fetchUpcomingSessions,
  refreshUpcomingSessions,
  saveSignature,
  storeUpcomingSessions,
} from '../actions';
import { UPCOMING_FLAGS as FLAGS } from '../constants';
import { formatUpcomingSessions, type UpcomingSessionResponse } from '../formatters';
import { lastFetchDateSelector, upcomingSessionEventGenerator } from '../selectors';
import { addToCalendar } from './calendar';
import { checkPendingSignatureSaga, saveSignatureSaga } from './signature';

const MAX_SESSIONS = 25;

function* fetchList(): Saga {
  const mayReplace = rememberRequest();
  const { list, items } = formatUpcomingSessions(
    yield* api.get<UpcomingSessionResponse[] | null>('/sessions/getUserUpcomingSessions', {
      limit: MAX_SESSIONS,
    }),
  );
  if (mayReplace('upcoming sessions')) yield* put(storeUpcomingSessions(list, items));
}

function* load(): Saga {
  const lastFetchDate = yield* select(lastFetchDateSelector);
  yield* fetchOrUseStored(FLAGS.error, lastFetchDate !== null, fetchList());
}

function* refresh(): Saga {
  if (yield* withFailureToast('Failed to refresh the upcoming sessions', fetchList())) {
    yield* put(storeFlag(FLAGS.error, false));
  }
}

export const upcomingSessionsSagas: WatcherList = [
  takeLatest(fetchUpcomingSessions, () => withFlag(FLAGS.loading, load())),
  takeLatest(refreshUpcomingSessions, () => withFlag(FLAGS.refreshing, refresh())),
  takeEvery(addUpcomingSessionToCalendar, function* ({ payload }) {
    yield* addToCalendar(yield* select(upcomingSessionEventGenerator(), payload));
  }),
  takeEvery(checkPendingSignature, checkPendingSignatureSaga),
  takeEvery(saveSignature, saveSignatureSaga),
];
