import { api } from '#/core/api/api';
import { getOriginalQuestions, getStepEndpoint } from '#/core/content/stepUtils';
import { messageOf } from '#/core/errors';
import { findOpenRoutes } from '#/core/navigation/currentRoute';
import { isBlank } from '#/core/records';
import { isConnectedSelector } from '#/core/store/connection';
import { join, put, race, type Saga, select, spawn, take } from '#/core/store/effects';
import { storeFlag } from '#/core/store/flags';
import { waitForIdle } from '#/core/store/idle';
import { rememberRequest } from '#/core/store/lateResponses';
import { hasQueuedEntriesSelector } from '#/core/store/offlineQueue';
import type { RootState } from '#/core/store/state';
import {
  fetchStep,
  formatNav,
  formatStepContent,
  type Id,
  INVALID_STEP_TYPE,
  isStepAccessibleGenerator,
  type NavResponse,
  STATE_IN_PROGRESS,
  type StepContent,
  type StepContentResponse,
  stepContentSelector,
  stepSelector,
  storeStep,
  validateQuestions,
} from '#/modules/learning';

import { STEP_FLAGS } from '../constants';
import { initStepTracking, stopStepTracking } from '../tracking/actions';
import { isStepOpenSelector } from '../tracking/reducer';

type StepDetails = { stepId: Id; stepWidget: string; userstepstateState?: string | null };
type DetailsResponse = { step?: StepDetails | null; nav?: NavResponse | null } | null;

function* fetchStepDetails(trainingId: Id, stepId: Id) {
  const details = yield* api.get<DetailsResponse>(
    `/trainings/Training/getTrainingViewStepDetails/${trainingId}/${stepId}`,
  );
  if (!details?.step) throw new Error(`Step ${stepId} has no details`);
  return { step: details.step, nav: details.nav };
}

/** Reads the learner's state back, to tell what a write with a blank response did. */
export function* fetchStepState(trainingId: Id, stepId: Id): Saga<StepDetails['userstepstateState']> {
  return (yield* fetchStepDetails(trainingId, stepId)).step.userstepstateState;
}

function* fetchContent({ stepId, stepWidget }: StepDetails): Saga<StepContentResponse> {
  const path = getStepEndpoint(stepId, stepWidget);
  if (!path) throw new Error(INVALID_STEP_TYPE);
  const content = yield* api.get<StepContentResponse | null>(path);
  if (!content || isBlank(content)) throw new Error(`Step ${stepId} has no content`);
  if (content.correction !== true || !content.questions) return content;

  // Another attempt needs the questions without the last correction.
  const original = yield* api.get<StepContentResponse | null>(getStepEndpoint(stepId, stepWidget, false));
  return original?.questions ? { ...content, originalQuestions: original.questions } : content;
}

/** Whether an attempt at the step's questions is open, even below other screens. */
export const isBeingAnswered = (stepId: Id) =>
  findOpenRoutes('Questions').some(
    ({ params }) => Number(params.stepId) === Number(stepId) && params.state === STATE_IN_PROGRESS,
  );

/** A random quiz draws new questions at each request, which must not replace those of an unfinished attempt. */
const withKeptQuestions = (state: RootState, stepId: Id, fetched: StepContent): StepContent => {
  const stored = stepContentSelector(state, stepId);
  if (stored?.kind !== 'questions' || fetched.kind !== 'questions') return fetched;
  const isNeeded = hasQueuedEntriesSelector(state, stepId, validateQuestions.type) || isBeingAnswered(stepId);
  return isNeeded ? { ...fetched, originalQuestions: getOriginalQuestions(stored) } : fetched;
};

/** Stores a step's navigation and content. Returns the responses unformatted; throws on any failure. */
export function* fetchAndStoreStep(
  trainingId: Id,
  stepId: Id,
): Saga<{ step: StepDetails; content: StepContentResponse }> {
  const mayReplace = rememberRequest();
  const { step, nav } = yield* fetchStepDetails(trainingId, stepId);
  const content = yield* fetchContent(step);

  if (mayReplace(`step ${stepId}`)) {
    const fetched = formatStepContent(step.stepWidget, content, step);
    yield* put(storeStep(stepId, formatNav(nav), yield* select(withKeptQuestions, stepId, fetched)));
  }
  return { step, content };
}

type Outcome = { stepType: string } | { isInvalidType: boolean };

function* loadStep(trainingId: Id, stepId: Id): Saga<Outcome> {
  yield* waitForIdle();
  if (!(yield* select(isConnectedSelector))) {
    const stored = yield* select(stepSelector, stepId);
    const isDownloaded = stored?.lastFetchDate && stored.downloadState === 'terminated';
    return isDownloaded ? { stepType: stored.type ?? '' } : { isInvalidType: false };
  }
  try {
    const { step } = yield* fetchAndStoreStep(trainingId, stepId);
    return { stepType: step.stepWidget };
  } catch (error) {
    const isInvalidType = messageOf(error) === INVALID_STEP_TYPE;
    if (!isInvalidType) console.warn('Failed to fetch the step', error);
    return { isInvalidType };
  }
}

/** Ends when the step is closed, or when a later fetch takes over the step flags. */
function* untilOutdated(stepId: Id): Saga {
  while (true) {
    const action = yield* take([fetchStep.type, stopStepTracking.type]);
    if (fetchStep.match(action) || !(yield* select(isStepOpenSelector, stepId))) return;
  }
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
  if (isLoaded && setTracking && (yield* select(isStepAccessibleGenerator(), { stepId }))) {
    yield* put(initStepTracking(trainingId, stepId, outcome.stepType));
  }
  yield* put(storeFlag(STEP_FLAGS.loading, false));
}
