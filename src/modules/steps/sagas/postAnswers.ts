import { api } from '#/core/api/api';
import { isVerdict, RefusedRequest } from '#/core/api/ApiClient';
import { getStepEndpoint, getValidateEndPoint } from '#/core/content/stepUtils';
import { isBlank } from '#/core/records';
import { call, put, type Saga, select } from '#/core/store/effects';
import type { QueueableAction } from '#/core/store/offlineQueue';
import type { RootState } from '#/core/store/state';
import { getPersistor } from '#/core/store/store';
import {
  formattedAnswersSelector,
  type Id,
  INVALID_STEP_TYPE,
  type QuizFields,
  STEP_SURVEY,
  stepContentSelector,
  stepSelector,
  storeUnconfirmedPost,
  type validateQuestions,
} from '#/modules/learning';

import { fetchStepState } from './fetchStep';
import { noEffectError } from './noEffect';

export type ValidateAction = ReturnType<typeof validateQuestions> & QueueableAction;
export type Attempt = ReturnType<typeof validateQuestions>['payload'];

const RESULT_FIELDS = ['correction', 'remainingTest', 'timespent', 'result'] as const;

const isSameResult = (before: QuizFields, after: QuizFields) =>
  RESULT_FIELDS.every(field => before[field] === after[field]);

/** The stored content is not replaced while answers wait, so it holds the result before this attempt. */
const earlierResultSelector = (state: RootState, stepId: Id): QuizFields => {
  const content = stepContentSelector(state, stepId);
  return content?.kind === 'questions' ? content : {};
};

/** Undefined if the response is blank. */
function* fetchLastResult({ stepId, stepType }: Attempt): Saga<QuizFields | undefined> {
  const content = yield* api.get<QuizFields | null>(getStepEndpoint(stepId, stepType));
  return content && !isBlank(content) ? content : undefined;
}

/** True only on evidence, because posting again uses up an attempt. Throws if the server cannot be asked. */
function* isMissingOnServer(attempt: Attempt, before: QuizFields): Saga<boolean> {
  if (!before.correction) return (yield* fetchStepState(attempt.trainingId, attempt.stepId)) === 'notstarted';
  const after = yield* fetchLastResult(attempt);
  if (!after) throw new Error(`Step ${attempt.stepId} has no content`);
  if (!isSameResult(before, after)) return false;
  const countsAttempts = Boolean(after.limited && after.remainingTest);
  return countsAttempts || Number(after.timespent ?? attempt.timeSpent) !== attempt.timeSpent;
}

/**
 * Whether one of the unanswered posts with these times arrived. Throws if the server cannot be asked: whatever
 * swallowed their responses may do so again, and each post uses up an attempt.
 */
function* hasArrived(attempt: Attempt, before: QuizFields, timesSpent: number[]): Saga<boolean> {
  try {
    const after = yield* fetchLastResult(attempt);
    if (after?.correction !== true || isSameResult(before, after)) return false;
    // A survey is answered only once. A quiz's new result could come from another device.
    return attempt.stepType === STEP_SURVEY || timesSpent.includes(Number(after.timespent ?? NaN));
  } catch (error) {
    if (isVerdict(error)) return false;
    throw error;
  }
}

/** Posts the attempt's answers, unless an earlier post of the same answers turns out to have arrived. */
export function* postAnswers(action: ValidateAction): Saga {
  const attempt = action.payload;
  const { stepId, stepType, timeSpent } = attempt;
  const path = getValidateEndPoint(stepId, stepType);
  // A refusal, because no retry could change it.
  if (!path) throw new RefusedRequest(INVALID_STEP_TYPE);
  const questions = attempt.questions ?? (yield* select(formattedAnswersSelector, stepId));
  const before = yield* select(earlierResultSelector, stepId);
  const answers = JSON.stringify(questions);
  const unconfirmed = (yield* select(stepSelector, stepId))?.unconfirmedPost;
  const timesSpent = unconfirmed?.answers === answers ? unconfirmed.timesSpent : [];

  if (timesSpent.length === 0 || !(yield* hasArrived(attempt, before, timesSpent))) {
    yield* put(
      storeUnconfirmedPost(stepId, { answers, timesSpent: [...new Set([...timesSpent, timeSpent])] }),
    );
    // The app may be killed as soon as the request is out.
    yield* call(async () => getPersistor()?.flush());
    const response = yield* api.post(path, { questions, timespent: timeSpent });
    // A blank response may well be a success.
    if (isBlank(response) && (yield* isMissingOnServer(attempt, before))) throw noEffectError(action);
  }
  yield* put(storeUnconfirmedPost(stepId));
}
