import { api } from '#/core/api/api';
import { rememberRoute } from '#/core/navigation/currentRoute';
import type { SignatureParent } from '#/core/navigation/routes';
import { isBlank } from '#/core/records';
import { Analytics } from '#/core/services/Analytics';
import { rememberSession } from '#/core/session/AuthSession';
import { isConnectedSelector } from '#/core/store/connection';
import { put, type Saga, select, take, takeEvery, takeLatest, type WatcherList } from '#/core/store/effects';
import { reportFailure, withFailureToast, withFailureWarning } from '#/core/store/failures';
import { fetchInTime } from '#/core/store/fetchInTime';
import { createFlagSelector, storeFlag, withFlag, withSharedFlags } from '#/core/store/flags';
import { rememberRequest } from '#/core/store/lateResponses';
import type { RootState } from '#/core/store/state';
import {
  downloadSessions,
  formatNav,
  listDownloadedTraining,
  moduleSelectors,
  refreshTraining,
  storeModuleOffline,
  storeSessionsList,
} from '#/modules/learning';

import {
  addSessionToCalendar,
  fetchSessions,
  refreshSessions,
  storeSessions,
  subscribeSession,
  unsubscribeSession,
} from '../actions';
import { getRegistrationFlag, SESSIONS_FLAGS as FLAGS } from '../constants';
import { formatSessions, type ModuleSessionsResponse } from '../formatters';
import { sessionEventGenerator } from '../selectors';
import { addToCalendar } from './calendar';
import { openPendingSignature } from './signature';

type ModuleRequest = { moduleId: number; navigationParams: SignatureParent };

function* fetchModuleSessions(moduleId: number): Saga {
  const mayReplace = rememberRequest();
  const response = yield* api.get<ModuleSessionsResponse>(
    `/sessions/getAllSessionsForTrainingView/${moduleId}`,
  );
  // A module without sessions still has its navigation.
  if (isBlank(response)) throw new Error('The response is blank');
  const { sessions, trainers, nav, documents } = response;
  const { list, items } = formatSessions(sessions, trainers, documents);
  if (!mayReplace(`sessions of module ${moduleId}`)) return;
  yield* put(storeSessions(items));
  yield* put(storeSessionsList(moduleId, list, formatNav(nav)));
}

function* fetchAndCheckSignature(
  { moduleId, navigationParams }: ModuleRequest,
  isOnTop: () => boolean,
): Saga {
  yield* fetchModuleSessions(moduleId);
  yield* openPendingSignature(navigationParams, isOnTop);
}

const isDownloaded = (state: RootState, moduleId: number) =>
  moduleSelectors.lastSessionsFetchDateSelector(state, moduleId) !== null &&
  moduleSelectors.moduleDownloadStateSelector(state, moduleId) === 'terminated';

/** Returns whether the sessions can be shown. */
function* load(request: ModuleRequest, isOnTop: () => boolean): Saga<boolean> {
  const hasCopy = yield* select(isDownloaded, request.moduleId);
  if (!(yield* select(isConnectedSelector))) return hasCopy;
  const update = () => fetchAndCheckSignature(request, isOnTop);
  return yield* withFailureWarning('Failed to fetch sessions', hasCopy ? fetchInTime(update) : update());
}

function* open(request: ModuleRequest): Saga {
  const isOnTop = rememberRoute();
  const changing = getRegistrationFlag(request.moduleId);
  // The response could lack a change that is still on its way.
  while (yield* select(createFlagSelector(changing))) yield* take(changing);
  yield* withSharedFlags(FLAGS, () => load(request, isOnTop));
}

function* refresh(request: ModuleRequest): Saga {
  const refreshed = fetchAndCheckSignature(request, rememberRoute());
  if (yield* withFailureToast('Failed to refresh sessions', refreshed))
    yield* put(storeFlag(FLAGS.error, false));
}

type ChangeAction = ReturnType<typeof subscribeSession | typeof unsubscribeSession>;

/** Returns whether the sessions can still be shown. */
function* changeRegistration({ type, payload }: ChangeAction): Saga<boolean> {
  const { sessionId, moduleId, trainingId } = payload;
  const isWanted = type === subscribeSession.type;
  const endpoint = isWanted ? 'trainingSessionRegister' : 'trainingSessionUnregister';
  const isSameSession = rememberSession();
  let isConfirmed = false;
  function* request(): Saga {
    isConfirmed = !isBlank(yield* api.get(`/trainings/Training/${endpoint}/${sessionId}`));
  }
  yield* withFailureWarning('Failed to change a registration', request());
  if (!isSameSession()) return true;
  yield* put(refreshTraining(trainingId, { silent: true }));
  const isRead = yield* withFailureWarning('Failed to fetch sessions', fetchModuleSessions(moduleId));
  if (isConfirmed) return isRead;

  // The server may have made the change although its response was blank or lost.
  const isRegistered = yield* select(state => Boolean(state.sessions.items[sessionId]?.sessionRegistered));
  if (isRegistered !== isWanted && isSameSession()) reportFailure('The registration did not change');
  return true;
}

function* download({ trainingId, moduleId }: ReturnType<typeof downloadSessions>['payload']): Saga {
  Analytics.logEvent('DownloadPresential', { moduleId });
  yield* put(storeModuleOffline(moduleId, 'in_progress'));
  const isStored = yield* withFailureToast('Failed to download sessions', fetchModuleSessions(moduleId));
  yield* put(storeModuleOffline(moduleId, isStored ? 'terminated' : undefined));
  if (isStored) yield* put(listDownloadedTraining(trainingId));
}

export const sessionsSaga: WatcherList = [
  // This cannot cancel a change of registration, because `withSharedFlags` detaches it.
  takeLatest<ReturnType<typeof fetchSessions | typeof refreshSessions> | ChangeAction>(
    [fetchSessions, refreshSessions, subscribeSession, unsubscribeSession],
    action => {
      if (fetchSessions.match(action)) return open(action.payload);
      if (refreshSessions.match(action)) return withFlag(FLAGS.refreshing, refresh(action.payload));
      const change = withFlag(getRegistrationFlag(action.payload.moduleId), changeRegistration(action));
      return withSharedFlags(FLAGS, () => change);
    },
  ),
  takeEvery(downloadSessions, ({ payload }) => download(payload)),
  takeEvery(addSessionToCalendar, function* ({ payload }) {
    yield* addToCalendar(yield* select(sessionEventGenerator(), payload));
  }),
];
