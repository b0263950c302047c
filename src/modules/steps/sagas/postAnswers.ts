import { api } from '#/core/api/api';
import { RefusedRequest } from '#/core/api/ApiClient';
import { getStepEndpoint, getValidateEndPoint } from '#/core/content/stepUtils';
import { isBlank } from '#/core/records';
import { put, type Saga, select } from '#/core/store/effects';
import type { RootState } from '#/core/store/state';
import {
  formattedAnswersSelector,
  type Id,
  INVALID_STEP_TYPE,
  type QuizFields,
  setPostUnconfirmed,
  stepContentSelector,
  stepSelector,
  type validateQuestions,
} from '#/modules/learning';

import { fetchStepState } from './fetchStep';

export type Attempt = ReturnType<typeof validateQuestions>['payload'];

const RESULT_FIELDS = ['correction', 'remainingTest', 'timespent', 'result'] as const;

const isSameResult = (before: QuizFields, after: QuizFields) =>
  RESULT_FIELDS.every(field => before[field] === after[field]);

/** The stored content is not replaced while answers wait, so it holds the result before this attempt. */
const earlierResultSelector = (state: RootState, stepId: Id): QuizFields => {
  const content = stepContentSelector(state, stepId);
  return content?.kind === 'questions' ? content : {};
};

function* fetchLastResult({ stepId, stepType }: Attempt): Saga<QuizFields> {
  const content = yield* api.get<QuizFields | null>(getStepEndpoint(stepId, stepType));
  if (!content || isBlank(content)) throw new Error(`Step ${stepId} has no content`);
  return content;
}

/** True only on evidence, because posting again uses up an attempt. Throws if the server cannot be asked. */
function* isMissingOnServer(attempt: Attempt, before: QuizFields): Saga<boolean> {
  if (!before.correction) return (yield* fetchStepState(attempt.trainingId, attempt.stepId)) === 'notstarted';
  const after = yield* fetchLastResult(attempt);
  if (!isSameResult(before, after)) return false;
  const countsAttempts = Boolean(after.limited && after.remainingTest);
  return countsAttempts || Number(after.timespent ?? attempt.timeSpent) !== attempt.timeSpent;
}

/** Whether an earlier post of this attempt arrived although no response did. False when in doubt. */
export function* hasAlreadyArrived(attempt: Attempt): Saga<boolean> {
  if (!(yield* select(stepSelector, attempt.stepId))?.isPostUnconfirmed) return false;
  const before = yield* select(earlierResultSelector, attempt.stepId);
  try {
    const after = yield* fetchLastResult(attempt);
    const isNew = after.correction === true && !isSameResult(before, after);
    return isNew && Number(after.timespent ?? NaN) === attempt.timeSpent;
  } catch {
    return false;
  }
}

export function* postAnswers(attempt: Attempt): Saga {
  const { stepId, stepType, timeSpent } = attempt;
  const path = getValidateEndPoint(stepId, stepType);
  // A refusal, because no retry could change it.
  if (!path) throw new RefusedRequest(INVALID_STEP_TYPE);
  const questions = yield* select(formattedAnswersSelector, stepId);
  const before = yield* select(earlierResultSelector, stepId);

  yield* put(setPostUnconfirmed(stepId, true));
  const response = yield* api.post(path, { questions, timespent: timeSpent });
  // A blank response may well be a success.
  if (isBlank(response) && (yield* isMissingOnServer(attempt, before)))
    throw new Error('The answers were not recorded');
  yield* put(setPostUnconfirmed(stepId, false));
}
