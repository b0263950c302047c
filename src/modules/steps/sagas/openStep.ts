import { isVerdict } from '#/core/api/ApiClient';
import { DateUtils } from '#/core/dates/DateUtils';
import { messageOf } from '#/core/errors';
import { rememberSession } from '#/core/session/AuthSession';
import { isConnectedSelector, storeConnectionState } from '#/core/store/connection';
import { delay, join, put, race, type Saga, select, spawn, take } from '#/core/store/effects';
import { fetchInTime } from '#/core/store/fetchInTime';
import { createFlagSelector, storeFlag } from '#/core/store/flags';
import { waitForIdle } from '#/core/store/idle';
import type { RootState } from '#/core/store/state';
import {
  fetchStep,
  type Id,
  INVALID_STEP_TYPE,
  isStepAccessibleGenerator,
  setQueuedStep,
  type StepItem,
  stepModuleDelayDateGenerator,
  stepSelector,
  storeSteps,
  trainingLastFetchDateSelector,
} from '#/modules/learning';
import { fetchAndStoreTraining } from '#/modules/trainings';

import { STEP_FLAGS } from '../constants';
import { initStepTracking, stopStepTracking } from '../tracking/actions';
import { isStepOpenSelector } from '../tracking/reducer';
import { fetchAndStoreStep } from './fetchStep';

type Outcome = { stepType: string; isDownload: boolean } | { isInvalidType: boolean };

const downloadedStepSelector = (state: RootState, stepId: Id) => {
  const stored = stepSelector(state, stepId);
  return stored?.lastFetchDate && stored.downloadState === 'terminated' ? stored : undefined;
};

/** For questions and SCORM packages: an outdated copy can cost an attempt, or overwrite newer values. */
const LONG_LIMIT = 15_000;

const RETRY_PAUSE = 2000;

function* repeatUntilVerdict<Result>(request: () => Saga<Result>): Saga<Result> {
  const startTime = performance.now();
  const isSameSession = rememberSession();
  while (true) {
    try {
      return yield* request();
    } catch (error) {
      const isLate = performance.now() - startTime > LONG_LIMIT;
      if (isVerdict(error) || isLate || !isSameSession()) throw error;
      yield* delay(RETRY_PAUSE);
    }
  }
}

/** Returns undefined if the downloaded copy is to be opened instead. */
const fetchDownloaded = <Result>({ content }: StepItem, request: () => Saga<Result>) =>
  content?.kind === 'questions' || content?.kind === 'scorm'
    ? fetchInTime(() => repeatUntilVerdict(request), LONG_LIMIT)
    : fetchInTime(request);

/** Never ends after a sign-out: the request must not be repeated for another learner. */
function* untilReconnected(): Saga {
  const isSameSession = rememberSession();
  while (!(yield* take(storeConnectionState)).payload.isConnected || !isSameSession());
}

/** A request from before a dropout can hang for a minute, although the connection is back. */
function* repeatOnReconnect<Result>(request: () => Saga<Result>): Saga<Result> {
  while (true) {
    const { result } = yield* race({ result: request(), isBack: untilReconnected() });
    if (result) return result;
  }
}

/** A closed module may have opened since. The server decides, because the device's clock may be wrong. */
function* renewAndFetch(trainingId: Id, stepId: Id) {
  if (!(yield* select(isStepAccessibleGenerator(), { stepId }))) yield* fetchAndStoreTraining(trainingId);
  return yield* fetchAndStoreStep(trainingId, stepId);
}

/** If the opening date had already passed when the training was fetched, the module is closed for another reason. */
const hasOpenedSelector = (state: RootState, trainingId: Id, stepId: Id) => {
  const openingDate = stepModuleDelayDateGenerator()(state, { stepId });
  const fetchDate = trainingLastFetchDateSelector(state, trainingId);
  if (!openingDate || fetchDate === null || isStepAccessibleGenerator()(state, { stepId })) return false;
  const timeOpen = DateUtils.compareDates(openingDate, new Date());
  return timeOpen >= 0 && timeOpen < Date.now() - fetchDate;
};

function* openDownload(trainingId: Id, stepId: Id, { type = '' }: StepItem): Saga<Outcome> {
  if (yield* select(hasOpenedSelector, trainingId, stepId)) {
    yield* put(storeSteps({ [stepId]: { isAccessible: true } }));
  }
  return { stepType: type, isDownload: true };
}

function* loadStep(trainingId: Id, stepId: Id): Saga<Outcome> {
  yield* waitForIdle();
  const download = yield* select(downloadedStepSelector, stepId);
  const request = () => repeatOnReconnect(() => renewAndFetch(trainingId, stepId));
  try {
    if (yield* select(isConnectedSelector)) {
      const fetched = yield* download ? fetchDownloaded(download, request) : request();
      if (fetched) return { stepType: fetched.step.stepWidget, isDownload: false };
    }
  } catch (error) {
    const isInvalidType = messageOf(error) === INVALID_STEP_TYPE;
    if (!isInvalidType) console.warn('Failed to fetch the step', error);
    return { isInvalidType };
  }
  return download ? yield* openDownload(trainingId, stepId, download) : { isInvalidType: false };
}

/** Ends when the step is closed, or when a later fetch takes over the step flags. */
function* untilOutdated(stepId: Id): Saga {
  while (true) {
    const action = yield* take([fetchStep.type, stopStepTracking.type]);
    if (fetchStep.match(action) || !(yield* select(isStepOpenSelector, stepId))) return;
  }
}

const isContentShowingSelector = createFlagSelector(STEP_FLAGS.contentShowing);

/** Whether the open step shows an error, or has no results yet for answers that the server has accepted. */
const isIncompleteSelector = (state: RootState, stepId: Id) => {
  const { isQueued, hasNewResult } = stepSelector(state, stepId) ?? {};
  const isFailed = state.flags[STEP_FLAGS.error] && !state.flags[STEP_FLAGS.invalidType];
  return isConnectedSelector(state) && Boolean(isFailed || (hasNewResult && !isQueued));
};

/** Never ends for a step that is shown complete: a reload would close it. */
function* untilWorthRetrying(stepId: Id): Saga<true> {
  do yield* take([storeConnectionState.type, setQueuedStep.type]);
  while (!(yield* select(isIncompleteSelector, stepId)));
  return true;
}

export function* fetchStepSaga({ payload }: ReturnType<typeof fetchStep>): Saga {
  const { trainingId, stepId, showContent, setTracking } = payload;
  yield* put(storeFlag(STEP_FLAGS.loading, true));
  yield* put(storeFlag(STEP_FLAGS.contentShowing, showContent));

  // Detached, so that an outdated fetch still stores its content.
  const load = yield* spawn(loadStep, trainingId, stepId);
  const { outcome } = yield* race({ outcome: join<Outcome>(load), outdated: untilOutdated(stepId) });
  if (!outcome) return;

  const isLoaded = 'stepType' in outcome;
  yield* put(storeFlag(STEP_FLAGS.error, !isLoaded));
  yield* put(storeFlag(STEP_FLAGS.invalidType, !isLoaded && outcome.isInvalidType));
  yield* put(storeFlag(STEP_FLAGS.downloadShowing, isLoaded && outcome.isDownload));
  if (isLoaded && setTracking && (yield* select(isStepAccessibleGenerator(), { stepId }))) {
    yield* put(initStepTracking(trainingId, stepId, outcome.stepType));
  }
  yield* put(storeFlag(STEP_FLAGS.loading, false));

  const { retry } = yield* race({ retry: untilWorthRetrying(stepId), outdated: untilOutdated(stepId) });
  // A sprint may have launched the step meanwhile.
  if (retry) yield* put(fetchStep(trainingId, stepId, yield* select(isContentShowingSelector)));
}
