import { isVerdict } from '#/core/api/ApiClient';
import { getSetting } from '#/core/config/buildSettings';
import { i18n } from '#/core/i18n/i18n';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { Analytics } from '#/core/services/Analytics';
import { NotificationService } from '#/core/services/NotificationService';
import { isConnectedSelector } from '#/core/store/connection';
import { call, delay, put, race, type Saga, select, take } from '#/core/store/effects';
import { reportFailure, withFailureToast, withFailureWarning } from '#/core/store/failures';
import { createFlagSelector, withFlag } from '#/core/store/flags';
import {
  addEntry,
  createEntry,
  hasQueuedEntriesSelector,
  leaveQueue,
  ownEntriesSelector,
  stepOf,
} from '#/core/store/offlineQueue';
import { NO_VERDICT } from '#/core/store/offlineReplay';
import { withQueuedCopy } from '#/core/store/sagaFactories';
import type { RootState } from '#/core/store/state';
import { primaryColorSelector } from '#/kit/theme/customization';
import {
  endAttempt,
  fetchStep,
  formattedAnswersSelector,
  type Id,
  isQueuedGenerator,
  QUIZ_VALIDATION_LOADING,
  refreshTraining,
  saveAttachment,
  setQueuedStep,
  stepSelector,
  stepTitleGenerator,
  trainingTitleSelector,
  validateQuestions,
} from '#/modules/learning';
import { isUploadingSelector } from '#/modules/quiz';

import { STEP_FLAGS } from '../constants';
import { isStepOpenSelector } from '../tracking/reducer';
import { fetchAndStoreStep, isBeingAnswered } from './fetchStep';
import { type Attempt, postAnswers, type ValidateAction } from './postAnswers';

/** Answers that are being posted or wait for it. */
const queuedAnswersSelector = (state: RootState) =>
  ownEntriesSelector(state).filter(entry => validateQuestions.match(entry));

const refetchQuietly = ({ trainingId, stepId }: Attempt) =>
  withFailureWarning('Failed to fetch the results of a step', fetchAndStoreStep(trainingId, stepId));

const isStepShownSelector = (state: RootState, stepId: Id) =>
  isStepOpenSelector(state, stepId) &&
  createFlagSelector(STEP_FLAGS.contentShowing)(state) &&
  !createFlagSelector(STEP_FLAGS.loading)(state);

function* markQueued({ stepId, attemptNumber }: Attempt): Saga {
  yield* put(setQueuedStep(stepId, true));
  yield* put(endAttempt(stepId, attemptNumber));
}

/** False once the learner has left the attempt or started another. */
const isAttemptOpenSelector = (state: RootState, { stepId, attemptNumber }: Attempt) =>
  isBeingAnswered(stepId) && stepSelector(state, stepId)?.attemptNumber === attemptNumber;

/** Leaves the answers queued after a failure if the learner can't send them again. */
function* postOrKeepQueued(action: ValidateAction): Saga<typeof NO_VERDICT | void> {
  try {
    yield* postAnswers(action);
  } catch (error) {
    if (isVerdict(error) || (yield* select(isAttemptOpenSelector, action.payload))) throw error;
    yield* markQueued(action.payload);
    return NO_VERDICT;
  }
}

function* postAndShowResults(action: ValidateAction): Saga<boolean> {
  const attempt = action.payload;
  const { trainingId, stepId } = attempt;
  const post = withQueuedCopy(action, postOrKeepQueued(action));
  if (!(yield* withFailureToast('Failed to post the answers', post))) return false;
  // The replay will fetch the results.
  if (yield* select(isQueuedGenerator(), { stepId })) return false;
  yield* put(endAttempt(stepId, attempt.attemptNumber));
  if (yield* select(isStepShownSelector, stepId)) yield* put(fetchStep(trainingId, stepId, true, false));
  else yield* refetchQuietly(attempt);
  return true;
}

function* sendNow(action: ValidateAction): Saga {
  const { trainingId, stepId, stepType } = action.payload;
  const isPosted = yield* withFlag(QUIZ_VALIDATION_LOADING, postAndShowResults(action));
  Analytics.logEvent('ValidateAnswers', { trainingId, stepId, stepType });
  if (isPosted) yield* put(refreshTraining(trainingId, { silent: true }));
}

function* sendLater(action: ValidateAction): Saga {
  if (!action.meta.entryId) yield* put(addEntry(yield* select(createEntry, action)));
  yield* markQueued(action.payload);
}

/** How long answers wait for a file that was uploading when the time ran out. */
const UPLOAD_LIMIT = 300_000;

function* untilUploaded(stepId: Id): Saga {
  while (yield* select(isUploadingSelector, stepId)) yield* take(saveAttachment);
}

/**
 * For an attempt whose time ran out during an upload. Its questions close at once, so that only files can be added.
 * If the app is killed meanwhile, its next start sends the answers without them.
 */
function* sendAfterUploads(action: ValidateAction): Saga {
  const { payload } = action;
  const { stepId } = payload;
  yield* markQueued(payload);
  // An entry that was added offline would be sent on reconnection.
  yield* put(leaveQueue(action));
  yield* withQueuedCopy(action, race({ uploaded: untilUploaded(stepId), late: delay(UPLOAD_LIMIT) }));
  const current = yield* select(formattedAnswersSelector, stepId);
  // The step may have been fetched again meanwhile, without the questions that were answered.
  const questions = payload.questions?.map(answer => ({
    ...answer,
    ...current.find(({ id }) => id === answer.id),
  }));
  yield* put(addEntry(yield* select(createEntry, { ...action, payload: { ...payload, questions } })));
}

function* notifySent({ trainingId, stepId, stepType }: Attempt): Saga {
  if (!getSetting('enableRemoteNotifications')) return;
  const trainingTitle = yield* select(trainingTitleSelector, trainingId);
  const userId = (yield* select(userIdSelector)) ?? undefined;
  const title = yield* select(stepTitleGenerator(), { stepId });
  yield* call(
    NotificationService.createAndDisplayNotification,
    i18n.t('offline_step_sent_title'),
    i18n.t(`offline_step_sent_${stepType}_body`, { trainingTitle }),
    { userId, trainingId, stepId, title, type: stepType },
    undefined,
    yield* select(primaryColorSelector),
  );
}

function* replay(action: ValidateAction): Saga<typeof NO_VERDICT | void> {
  const attempt = action.payload;
  let isPosted = true;
  try {
    yield* postAnswers(action);
  } catch (error) {
    if (!isVerdict(error)) return NO_VERDICT;
    isPosted = false;
    reportFailure('The queued answers were refused', error);
  }
  yield* put(leaveQueue(action));
  // Until the results are here, the step would offer another attempt.
  yield* refetchQuietly(attempt);
  const isNextQueued = yield* select(hasQueuedEntriesSelector, attempt.stepId, validateQuestions.type);
  yield* put(setQueuedStep(attempt.stepId, isNextQueued));
  if (!isPosted) return;
  yield* notifySent(attempt);
  yield* put(refreshTraining(attempt.trainingId, { silent: true }));
}

export function* validateQuestionsSaga(action: ValidateAction): Saga<typeof NO_VERDICT | void> {
  if (action.meta.skipOptimist) return yield* replay(action);

  const { entryId } = action.meta;
  const earlier = (yield* select(queuedAnswersSelector)).filter(
    entry => stepOf(entry) === stepOf(action) && entry.meta.entryId !== entryId,
  );
  const isSent = earlier.some(({ payload }) => payload.attemptNumber === action.payload.attemptNumber);
  // The mark outlasts the entry while the results of a replayed attempt are fetched.
  const isBusy =
    earlier.length > 0 || (yield* select(isQueuedGenerator(), { stepId: action.payload.stepId }));
  const mustWait = isBusy || entryId || !(yield* select(isConnectedSelector));
  if (isSent) yield* put(leaveQueue(action));
  else if (yield* select(isUploadingSelector, action.payload.stepId)) yield* sendAfterUploads(action);
  else if (mustWait) yield* sendLater(action);
  else yield* sendNow(action);
}

/**
 * Matches the steps' marks to the queue. They differ if the app was killed during an online post, or while it
 * fetched the results of a replayed one.
 */
export function* restoreQueuedMarksSaga(): Saga {
  const queued = (yield* select(queuedAnswersSelector)).map(({ payload }) => payload);
  for (const attempt of queued) yield* markQueued(attempt);
  const { items } = yield* select(state => state.steps);
  for (const [stepId, step] of Object.entries(items)) {
    const isQueued = queued.some(attempt => String(attempt.stepId) === stepId);
    if (step?.isQueued && !isQueued) yield* put(setQueuedStep(stepId, false));
  }
}
