import { isVerdict } from '#/core/api/ApiClient';
import { getSetting } from '#/core/config/buildSettings';
import { i18n } from '#/core/i18n/i18n';
import { untilLeft } from '#/core/navigation/untilLeft';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { Analytics } from '#/core/services/Analytics';
import { NotificationService } from '#/core/services/NotificationService';
import { openChannel } from '#/core/store/channels';
import { isConnectedSelector } from '#/core/store/connection';
import { call, delay, put, race, type Saga, select, take, takeMaybe } from '#/core/store/effects';
import { reportFailure, withFailureWarning } from '#/core/store/failures';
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
  trainingLastFetchDateSelector,
  trainingTitleSelector,
  validateQuestions,
} from '#/modules/learning';
import { isUploadingSelector } from '#/modules/quiz';
import { fetchAndStoreTraining } from '#/modules/trainings';
import { appState } from '#/platform/appState';

import { STEP_FLAGS } from '../constants';
import { isStepOpenSelector } from '../tracking/reducer';
import { fetchAndStoreStep, isBeingAnswered } from './fetchStep';
import { type Attempt, postAnswers, type ValidateAction } from './postAnswers';

/** Answers that are being posted or wait for it. */
const queuedAnswersSelector = (state: RootState) =>
  ownEntriesSelector(state).filter(entry => validateQuestions.match(entry));

/** Clears the step's mark last: until the results are here, the step would offer another attempt. */
function* refetchResults({ trainingId, stepId }: Attempt): Saga {
  yield* withFailureWarning('Failed to fetch the results of a step', fetchAndStoreStep(trainingId, stepId));
  const isNextQueued = yield* select(hasQueuedEntriesSelector, stepId, validateQuestions.type);
  yield* put(setQueuedStep(stepId, isNextQueued));
}

const isStepShownSelector = (state: RootState, stepId: Id) =>
  isStepOpenSelector(state, stepId) &&
  createFlagSelector(STEP_FLAGS.contentShowing)(state) &&
  !createFlagSelector(STEP_FLAGS.loading)(state);

function* markQueued({ stepId, attemptNumber }: Attempt): Saga {
  yield* put(setQueuedStep(stepId, true));
  yield* put(endAttempt(stepId, attemptNumber));
}

/** False once the attempt is over, or the learner has left it or started another. */
const isAttemptOpenSelector = (state: RootState, { stepId, attemptNumber }: Attempt) => {
  const step = stepSelector(state, stepId);
  return isBeingAnswered(stepId) && !step?.isAttemptOver && step?.attemptNumber === attemptNumber;
};

/** Leaves the answers queued after a failure if the learner can't send them again. */
function* postOrKeepQueued(action: ValidateAction): Saga<typeof NO_VERDICT | void> {
  const attempt = action.payload;
  try {
    yield* postAnswers(action);
  } catch (error) {
    const canSendAgain = !attempt.isTimeUp && (yield* select(isAttemptOpenSelector, attempt));
    if (isVerdict(error) || canSendAgain) throw error;
    yield* markQueued(attempt);
    return NO_VERDICT;
  }
}

function* untilSentAgain({ stepId }: Attempt): Saga {
  while ((yield* take(validateQuestions)).payload.stepId !== stepId);
}

/** After a failed post, waits until the learner leaves the questions. Returns false if they send them again instead. */
function* waitForLeaving(attempt: Attempt): Saga<boolean> {
  const { isLeft = false } = yield* race({
    isLeft: untilLeft(state => isAttemptOpenSelector(state, attempt)),
    isSent: untilSentAgain(attempt),
  });
  return isLeft;
}

/** Keeps answers that the server may not have, and leaves them to the queue if the learner leaves them too. */
function* holdAnswers(action: ValidateAction): Saga {
  const attempt = action.payload;
  function* queueIfLeft(): Saga<typeof NO_VERDICT | void> {
    if (!(yield* waitForLeaving(attempt))) return;
    yield* markQueued(attempt);
    return NO_VERDICT;
  }
  yield* withQueuedCopy({ ...action, payload: { ...attempt, isHeld: true } }, queueIfLeft());
}

function* postNow(action: ValidateAction): Saga<'sent' | 'refused' | 'unanswered'> {
  const { stepId, attemptNumber } = action.payload;
  try {
    yield* withQueuedCopy(action, postOrKeepQueued(action));
    yield* put(endAttempt(stepId, attemptNumber));
    return 'sent';
  } catch (error) {
    reportFailure('Failed to post the answers', error);
    return isVerdict(error) ? 'refused' : 'unanswered';
  }
}

function* showResults(attempt: Attempt): Saga {
  const { trainingId, stepId } = attempt;
  // Otherwise a replay will fetch them.
  if (yield* select(hasQueuedEntriesSelector, stepId, validateQuestions.type)) return;
  if (yield* select(isStepShownSelector, stepId)) {
    yield* put(fetchStep(trainingId, stepId, true, false));
    yield* put(setQueuedStep(stepId, false));
  } else {
    yield* refetchResults(attempt);
  }
  yield* put(refreshTraining(trainingId, { silent: true }));
}

function* sendNow(action: ValidateAction): Saga {
  const attempt = action.payload;
  const { trainingId, stepId, stepType } = attempt;
  const outcome = yield* withFlag(QUIZ_VALIDATION_LOADING, postNow(action));
  Analytics.logEvent('ValidateAnswers', { trainingId, stepId, stepType });
  if (outcome === 'sent') yield* showResults(attempt);
  else if (outcome === 'unanswered') yield* holdAnswers(action);
  // The last attempt may have been used on another device.
  else if (yield* waitForLeaving(attempt)) yield* refetchResults(attempt);
}

function* sendLater(action: ValidateAction): Saga {
  if (!action.meta.entryId) yield* put(addEntry(yield* select(createEntry, action)));
  yield* markQueued(action.payload);
}

/** How long answers wait for a file that was uploading when the time ran out. */
const UPLOAD_LIMIT = 300_000;

/** Starts again after a return, as the upload does. iOS fires overdue timers before the app counts as active. */
function* untilUploadIsLate(): Saga<true> {
  const changes = openChannel<object>(emit => appState.subscribe(() => emit({})));
  try {
    while (true) {
      const { isLate } = yield* race({ isLate: delay(UPLOAD_LIMIT), change: takeMaybe(changes) });
      if (isLate && appState.current() === 'active') return true;
    }
  } finally {
    changes.close();
  }
}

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
  yield* withQueuedCopy(action, race({ uploaded: untilUploaded(stepId), late: untilUploadIsLate() }));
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
  // It isn't stored if the step was opened from a sprint or a notification.
  if ((yield* select(trainingLastFetchDateSelector, trainingId)) === null) {
    yield* withFailureWarning('Failed to fetch the training of a step', fetchAndStoreTraining(trainingId));
  }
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
  yield* refetchResults(attempt);
  if (!isPosted) return;
  yield* notifySent(attempt);
  yield* put(refreshTraining(attempt.trainingId, { silent: true }));
}

export function* validateQuestionsSaga(action: ValidateAction): Saga<typeof NO_VERDICT | void> {
  if (action.meta.skipOptimist) return yield* replay(action);

  const { entryId } = action.meta;
  // A held entry ends now that the attempt is sent again.
  const earlier = (yield* select(queuedAnswersSelector)).filter(
    entry => stepOf(entry) === stepOf(action) && entry.meta.entryId !== entryId && !entry.payload.isHeld,
  );
  const isSent = earlier.some(({ payload }) => payload.attemptNumber === action.payload.attemptNumber);
  // The mark outlasts the entry while the results of a replayed attempt are fetched.
  const isBusy =
    earlier.length > 0 || (yield* select(isQueuedGenerator(), { stepId: action.payload.stepId }));
  const mustWait = isBusy || entryId || !(yield* select(isConnectedSelector));
  if (isSent) {
    yield* put(leaveQueue(action));
    if (action.payload.isTimeUp) yield* markQueued(action.payload);
  } else if (yield* select(isUploadingSelector, action.payload.stepId)) yield* sendAfterUploads(action);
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
