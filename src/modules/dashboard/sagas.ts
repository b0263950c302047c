import { api } from '#/core/api/api';
import type { ServerList } from '#/core/api/values';
import { fetchProfile, refreshProfileSilently } from '#/core/profile/profileActions';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { subdomainSelector } from '#/core/session/authenticationSelectors';
import { rememberSession } from '#/core/session/AuthSession';
import { isConnectedSelector } from '#/core/store/connection';
import {
  put,
  type Saga,
  select,
  takeEvery,
  takeLatest,
  takeLeading,
  type WatcherList,
} from '#/core/store/effects';
import { withFailureWarning } from '#/core/store/failures';
import { storeFlag, withFlag } from '#/core/store/flags';
import { waitForIdle } from '#/core/store/idle';
import { rememberRequest } from '#/core/store/lateResponses';
import { listDownloadedTraining } from '#/modules/learning';
import type { HomeTrainingResponse } from '#/modules/paths';

import {
  loadSections,
  refreshSections,
  storeQuickLinks,
  storeTrainingPaths,
  storeTrainings,
  storeUpcomingSessions,
} from './actions';
import { FLAGS, ITEMS_PER_PAGE as limit } from './constants';
import {
  type CustomFieldResponse,
  formatQuickLinks,
  formatTrainingPaths,
  formatTrainings,
  formatUpcomingSessions,
  type TrainingPathsResponse,
  type UpcomingSessionResponse,
} from './formatters';
import { QUICK_LINK_TENANTS } from './quickLinks';

function* loadUpcomingSessions(): Saga {
  const mayReplace = rememberRequest();
  const sessions = yield* api.get<ServerList<UpcomingSessionResponse>>('/sessions/getUserUpcomingSessions', {
    limit,
  });
  const { list, items } = formatUpcomingSessions(sessions);
  if (mayReplace("Home's sessions")) yield* put(storeUpcomingSessions(list, items));
}

function* loadTrainings(): Saga {
  const mayReplace = rememberRequest();
  const trainings = yield* api.get<ServerList<HomeTrainingResponse>>('/mobiles/getOnGoingtrainings', {
    limit,
  });
  const { list, items } = formatTrainings(trainings);
  if (mayReplace("Home's trainings")) yield* put(storeTrainings(list, items));
}

function* loadTrainingPaths(): Saga {
  const mayReplace = rememberRequest();
  const query = { page: 1, limit, orderByProgress: 'true' };
  const paths = yield* api.get<TrainingPathsResponse>('/paths/getMyPathtrainings', query);
  const { list, items } = formatTrainingPaths(paths);
  if (mayReplace("Home's paths")) yield* put(storeTrainingPaths(list, items));
}

function* fetchQuickLinks(): Saga {
  if (!QUICK_LINK_TENANTS.includes((yield* select(subdomainSelector)) ?? '')) return;
  const userId = yield* select(userIdSelector);
  const fields = yield* api.get<ServerList<CustomFieldResponse>>(
    `/customfields/getCustomfieldsForEntity/user/${userId}`,
  );
  yield* put(storeQuickLinks(formatQuickLinks(fields)));
}

type Step = () => Saga<unknown>;

// A section that fails keeps its stored content, and the others still load.
const trainingsStep: Step = () => withFailureWarning('Error in loadTrainings', loadTrainings());
const SECTION_STEPS: Step[] = [
  () => withFailureWarning('Error in loadUpcomingSessions', loadUpcomingSessions()),
  trainingsStep,
  () => withFailureWarning('Error in loadTrainingPaths', loadTrainingPaths()),
];
const quickLinksStep: Step = () => withFailureWarning('Error in quickLinks', fetchQuickLinks());
const profileStep: Step = () => put(fetchProfile());
/** Keeps the profile's page in view if the learner has opened it meanwhile. */
const silentProfileStep: Step = () => put(refreshProfileSilently());

function* runSteps(steps: Step[], isSameSession: () => boolean): Saga {
  for (const step of steps) {
    if (isSameSession() && (yield* select(isConnectedSelector))) yield* step();
  }
}

function* loadSectionsSaga(): Saga {
  const steps = runSteps([waitForIdle, profileStep, ...SECTION_STEPS, quickLinksStep], rememberSession());
  if (yield* select(isConnectedSelector)) yield* withFlag(FLAGS.LOADING, steps);
  // The flag reads as true until it is first set.
  else yield* put(storeFlag(FLAGS.LOADING, false));
}

function* refreshSectionsSaga({ payload }: ReturnType<typeof refreshSections>): Saga {
  const steps = runSteps(
    [waitForIdle, ...SECTION_STEPS, silentProfileStep, quickLinksStep],
    rememberSession(),
  );
  yield* payload.silentRefresh ? steps : withFlag(FLAGS.REFRESHING, steps);
}

/** The learner may be offline before Home is next opened. */
function* addDownloadedTraining({ payload }: ReturnType<typeof listDownloadedTraining>): Saga {
  const { list } = yield* select(state => state.dashboard.trainings);
  if (list.length < limit && !list.includes(Number(payload.trainingId))) yield* trainingsStep();
}

export const dashboardSaga: WatcherList = [
  takeLatest(loadSections, loadSectionsSaga),
  takeEvery(refreshSections, refreshSectionsSaga),
  takeLeading(listDownloadedTraining, addDownloadedTraining),
];
