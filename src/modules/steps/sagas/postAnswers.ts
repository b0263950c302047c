import { api } from '#/core/api/api';
import { isVerdict, RefusedRequest } from '#/core/api/ApiClient';
import { getStepEndpoint, getValidateEndPoint } from '#/core/content/stepUtils';
import { isBlank } from '#/core/records';
import { call, delay, put, race, type Saga, select } from '#/core/store/effects';
import { rememberRequest } from '#/core/store/lateResponses';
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
  type UnconfirmedPost,
  type validateQuestions,
} from '#/modules/learning';

import { fetchStepState } from './fetchStep';
import { noEffectError } from './noEffect';

export type ValidateAction = ReturnType<typeof validateQuestions> & QueueableAction;
export type Attempt = ReturnType<typeof validateQuestions>['payload'];

/** How long the learner waits, after a failed post, for the server to tell whether the answers arrived. */
const CHECK_LIMIT = 10_000;

/** Differs from one corrected attempt to the next. Undefined if there is none. */
const identifyResult = (content?: QuizFields) =>
  content?.correction === true
    ? JSON.stringify([content.remainingTest, content.timespent, content.result])
    : undefined;

const storedResultSelector = (state: RootState, stepId: Id): QuizFields | undefined => {
  const content = stepContentSelector(state, stepId);
  return content?.kind === 'questions' ? content : undefined;
};

/** Undefined if the response is blank. */
function* fetchLastResult({ stepId, stepType }: Attempt): Saga<QuizFields | undefined> {
  const content = yield* api.get<QuizFields | null>(getStepEndpoint(stepId, stepType));
  return content && !isBlank(content) ? content : undefined;
}

/** A refusal counts as a blank response. */
function* askForLastResult(attempt: Attempt): Saga<QuizFields | undefined> {
  try {
    return yield* fetchLastResult(attempt);
  } catch (error) {
    if (!isVerdict(error)) throw error;
  }
}

/** True only on evidence, because posting again uses up an attempt. Throws if the server cannot be asked. */
function* isMissingOnServer(attempt: Attempt, { resultBefore }: UnconfirmedPost): Saga<boolean> {
  if (!resultBefore) return (yield* fetchStepState(attempt.trainingId, attempt.stepId)) === 'notstarted';
  const after = yield* fetchLastResult(attempt);
  if (!after) throw new Error(`Step ${attempt.stepId} has no content`);
  if (identifyResult(after) !== resultBefore) return false;
  const countsAttempts = Boolean(after.limited && after.remainingTest);
  return countsAttempts || Number(after.timespent ?? attempt.timeSpent) !== attempt.timeSpent;
}

/** Whether the server's last result is that of the post. */
const hasArrived = (post: UnconfirmedPost, stepType: string, last?: QuizFields) => {
  const result = identifyResult(last);
  if (!result || result === post.resultBefore) return false;
  // A survey is answered only once. A quiz's new result could come from another device.
  return stepType === STEP_SURVEY || post.timesSpent.includes(Number(last?.timespent ?? NaN));
};

function* post(action: ValidateAction, questions: unknown, note: UnconfirmedPost): Saga {
  const attempt = action.payload;
  const { stepId, stepType, timeSpent } = attempt;
  try {
    const path = getValidateEndPoint(stepId, stepType);
    const response = yield* api.post(path, { questions, timespent: timeSpent });
    // A blank response may well be a success.
    if (isBlank(response) && (yield* isMissingOnServer(attempt, note))) throw noEffectError(action);
  } catch (error) {
    if (isVerdict(error)) throw error;
    // Perhaps only the response was lost.
    const { last } = yield* race({ last: askForLastResult(attempt), late: delay(CHECK_LIMIT) });
    if (!hasArrived(note, stepType, last)) throw error;
  }
}

/**
 * Posts the attempt's answers, unless an earlier post of them turns out to have arrived. Posts nothing if the server
 * cannot be asked: whatever swallowed its responses may do so again, and each post uses up an attempt.
 */
export function* postAnswers(action: ValidateAction): Saga {
  const attempt = action.payload;
  const { stepId, stepType, attemptNumber, timeSpent } = attempt;
  // A refusal, because no retry could change it.
  if (!getValidateEndPoint(stepId, stepType)) throw new RefusedRequest(INVALID_STEP_TYPE);
  const questions = attempt.questions ?? (yield* select(formattedAnswersSelector, stepId));
  const answers = JSON.stringify({ attemptNumber, questions });

  const { unconfirmedPost: earlier, hasNewResult } = (yield* select(stepSelector, stepId)) ?? {};
  const isRepeated = earlier?.answers === answers;
  // The stored result is out of date if an earlier post has arrived.
  const last = earlier || hasNewResult ? yield* askForLastResult(attempt) : undefined;
  if (!isRepeated || !hasArrived(earlier, stepType, last)) {
    const note = {
      answers,
      timesSpent: [...new Set([...(isRepeated ? earlier.timesSpent : []), timeSpent])],
      resultBefore: identifyResult(last ?? (yield* select(storedResultSelector, stepId))),
    };
    yield* put(storeUnconfirmedPost(stepId, note));
    // The app may be killed as soon as the request is out.
    yield* call(async () => getPersistor()?.flush());
    yield* post(action, questions, note);
  }
  // A page that was requested earlier may arrive late, and would offer the attempt again.
  rememberRequest()(`step ${stepId}`);
  yield* put(storeUnconfirmedPost(stepId));
}
