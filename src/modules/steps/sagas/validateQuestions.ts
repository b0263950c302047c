import { isVerdict } from '#/core/api/ApiClient';
import { getSetting } from '#/core/config/buildSettings';
import { i18n } from '#/core/i18n/i18n';
import { isRouteOnTop } from '#/core/navigation/currentRoute';
import { navigationRef, NavigationService } from '#/core/navigation/NavigationService';
import type { RouteName } from '#/core/navigation/routes';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { Analytics } from '#/core/services/Analytics';
import { NotificationService } from '#/core/services/NotificationService';
import { isConnectedSelector } from '#/core/store/connection';
import { call, delay, put, type Saga, select } from '#/core/store/effects';
import { reportFailure, withFailureToast } from '#/core/store/failures';
import { createFlagSelector, type FlagName, withFlag } from '#/core/store/flags';
import { addEntry, createEntry, leaveQueue, ownEntriesSelector } from '#/core/store/offlineQueue';
import { NO_VERDICT } from '#/core/store/offlineReplay';
import { withQueuedCopy } from '#/core/store/sagaFactories';
import type { RootState } from '#/core/store/state';
import { primaryColorSelector } from '#/kit/theme/customization';
import {
  fetchStep,
  type Id,
  isQueuedGenerator,
  QUIZ_VALIDATION_LOADING,
  setQueuedStep,
  stepTitleGenerator,
  trainingTitleSelector,
  validateQuestions,
} from '#/modules/learning';
import { updateTrainingViewDetails } from '#/modules/trainings';

import { STEP_FLAGS } from '../constants';
import { isStepOpenSelector } from '../tracking/reducer';
import { fetchAndStoreStep } from './fetchStep';
import { type Attempt, postAnswers, type ValidateAction } from './postAnswers';

const CAMERA_CLOSE_DELAY = 1500;

const getPostingFlag = (stepId: Id): FlagName => `POST_ANSWERS_${stepId}_LOADING`;

const isStepRouteOnTop = (stepId: Id, ...names: RouteName[]) =>
  isRouteOnTop(...names) &&
  Number(NavigationService.getParam({ route: navigationRef.getCurrentRoute() }, 'stepId', stepId)) ===
    Number(stepId);

/** Leaves every other screen alone: the learner may have moved on during the request. */
function* closeQuestions(stepId: Id): Saga {
  if (isStepRouteOnTop(stepId, 'ExamCamera', 'ExamCameraPreview')) {
    NavigationService.goBack();
    yield* delay(CAMERA_CLOSE_DELAY);
  }
  if (isStepRouteOnTop(stepId, 'Questions')) NavigationService.goBack();
}

function* refetchQuietly({ trainingId, stepId }: Attempt): Saga {
  try {
    yield* fetchAndStoreStep(trainingId, stepId);
  } catch (error) {
    console.warn('Failed to fetch the results of a step', error);
  }
}

const isStepShownSelector = (state: RootState, stepId: Id) =>
  isStepOpenSelector(state, stepId) &&
  createFlagSelector(STEP_FLAGS.contentShowing)(state) &&
  !createFlagSelector(STEP_FLAGS.loading)(state);

function* postAndShowResults(action: ValidateAction): Saga<boolean> {
  const attempt = action.payload;
  const { trainingId, stepId } = attempt;
  const post = withQueuedCopy(action, postAnswers(action));
  if (!(yield* withFailureToast('Failed to post the answers', post))) return false;
  if (yield* select(isStepShownSelector, stepId)) yield* put(fetchStep(trainingId, stepId, true, false));
  else yield* refetchQuietly(attempt);
  yield* closeQuestions(stepId);
  return true;
}

function* sendNow(action: ValidateAction): Saga {
  const { trainingId, stepId, stepType } = action.payload;
  const post = withFlag(QUIZ_VALIDATION_LOADING, postAndShowResults(action));
  const isPosted = yield* withFlag(getPostingFlag(stepId), post);
  Analytics.logEvent('ValidateAnswers', { trainingId, stepId, stepType });
  if (isPosted) yield* updateTrainingViewDetails(trainingId);
}

function* sendLater(action: ValidateAction): Saga {
  if (!action.meta.entryId) yield* put(addEntry(yield* select(createEntry, action)));
  yield* put(setQueuedStep(action.payload.stepId, true));
  yield* closeQuestions(action.payload.stepId);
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
  yield* put(setQueuedStep(attempt.stepId, false));
  yield* refetchQuietly(attempt);
  if (!isPosted) return;
  yield* notifySent(attempt);
  yield* updateTrainingViewDetails(attempt.trainingId);
}

export function* validateQuestionsSaga(action: ValidateAction): Saga<typeof NO_VERDICT | void> {
  if (action.meta.skipOptimist) return yield* replay(action);

  const { stepId } = action.payload;
  const isPosting = yield* select(createFlagSelector(getPostingFlag(stepId)));
  if (isPosting || (yield* select(isQueuedGenerator(), { stepId }))) yield* put(leaveQueue(action));
  else if (action.meta.entryId || !(yield* select(isConnectedSelector))) yield* sendLater(action);
  else yield* sendNow(action);
}

/** An app that was killed during an online post restarts with the answers queued, but their step unmarked. */
export function* markQueuedStepsSaga(): Saga {
  for (const entry of yield* select(ownEntriesSelector)) {
    if (validateQuestions.match(entry)) yield* put(setQueuedStep(entry.payload.stepId, true));
  }
}
