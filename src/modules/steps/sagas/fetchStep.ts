import { api } from '#/core/api/api';
import { getOriginalQuestions, getStepEndpoint } from '#/core/content/stepUtils';
import { findOpenRoutes } from '#/core/navigation/currentRoute';
import { isBlank } from '#/core/records';
import { all, put, type Saga, select } from '#/core/store/effects';
import { rememberRequest } from '#/core/store/lateResponses';
import { hasQueuedEntriesSelector } from '#/core/store/offlineQueue';
import type { RootState } from '#/core/store/state';
import {
  formatNav,
  formatStepContent,
  type Id,
  INVALID_STEP_TYPE,
  type NavResponse,
  STATE_IN_PROGRESS,
  type StepContent,
  type StepContentResponse,
  stepContentSelector,
  stepSelector,
  storeStep,
  validateQuestions,
} from '#/modules/learning';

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

type EarlyContent = { endpoint: string; content: StepContentResponse | null };

/** Requests the content of a step by its stored type, which may be out of date. */
function* fetchEarlyContent(stepId: Id): Saga<EarlyContent> {
  const endpoint = getStepEndpoint(stepId, (yield* select(stepSelector, stepId))?.type ?? '');
  return { endpoint, content: endpoint ? yield* api.getOnce<StepContentResponse>(endpoint) : null };
}

const hasContent = (response: StepContentResponse | null): response is StepContentResponse =>
  Boolean(response) && !isBlank(response);

function* fetchContent({ stepId, stepWidget }: StepDetails, early: EarlyContent): Saga<StepContentResponse> {
  const endpoint = getStepEndpoint(stepId, stepWidget);
  const isFetched = early.endpoint === endpoint && hasContent(early.content);
  const content = isFetched ? early.content : yield* api.get<StepContentResponse | null>(endpoint);
  if (!hasContent(content)) throw new Error(`Step ${stepId} has no content`);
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

const lacksResults = (state: RootState, stepId: Id) => stepSelector(state, stepId)?.hasNewResult ?? false;

/** Stores a step's navigation and content. Returns the responses unformatted; throws on any failure. */
export function* fetchAndStoreStep(
  trainingId: Id,
  stepId: Id,
): Saga<{ step: StepDetails; content: StepContentResponse }> {
  const mayReplace = rememberRequest();
  const [{ step, nav }, early] = yield* all([
    fetchStepDetails(trainingId, stepId),
    fetchEarlyContent(stepId),
  ]);
  if (!getStepEndpoint(step.stepId, step.stepWidget)) {
    yield* put(storeStep(stepId, formatNav(nav)));
    throw new Error(INVALID_STEP_TYPE);
  }
  const content = yield* fetchContent(step, early);

  if (mayReplace(`step ${stepId}`)) {
    const fetched = formatStepContent(step.stepWidget, content, step);
    yield* put(storeStep(stepId, formatNav(nav), yield* select(withKeptQuestions, stepId, fetched)));
  } else if (yield* select(lacksResults, stepId)) {
    // The page is out of date, because answers were accepted meanwhile.
    try {
      return yield* fetchAndStoreStep(trainingId, stepId);
    } catch (error) {
      // Another request may have stored the results.
      if (yield* select(lacksResults, stepId)) throw error;
    }
  }
  return { step, content };
}
