import { api } from '#/core/api/api';
import { isVerdict, RefusedRequest } from '#/core/api/ApiClient';
import { getSetting } from '#/core/config/buildSettings';
import { getValidateEndPoint } from '#/core/content/stepUtils';
import { i18n } from '#/core/i18n/i18n';
import { isRouteOnTop } from '#/core/navigation/currentRoute';
import { navigationRef, NavigationService } from '#/core/navigation/NavigationService';
import type { RouteName } from '#/core/navigation/routes';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { isBlank } from '#/core/records';
import { Analytics } from '#/core/services/Analytics';
import { NotificationService } from '#/core/services/NotificationService';
import { isConnectedSelector } from '#/core/store/connection';
import { call, delay, put, type Saga, select } from '#/core/store/effects';
import { reportFailure, withFailureToast } from '#/core/store/failures';
import { createFlagSelector, type FlagName, withFlag } from '#/core/store/flags';
import { addEntry, createEntry, leaveQueue, type QueueableAction } from '#/core/store/offlineQueue';
import { NO_VERDICT } from '#/core/store/offlineReplay';
import type { RootState } from '#/core/store/state';
import { primaryColorSelector } from '#/kit/theme/customization';
import {
  fetchStep,
  formattedAnswersSelector,
  type Id,
  INVALID_STEP_TYPE,
  isQueuedGenerator,
  QUIZ_VALIDATION_LOADING,
  setQueuedStep,
  stepTitleGenerator,
  trainingTitleSelector,
  type validateQuestions,
} from '#/modules/learning';
import { updateTrainingViewDetails } from '#/modules/trainings';

import { STEP_FLAGS } from '../constants';
import { isStepOpenSelector } from '../tracking/reducer';
import { fetchAndStoreStep, fetchStepDetails } from './fetchStep';

type ValidateAction = ReturnType<typeof validateQuestions> & QueueableAction;
type Attempt = ReturnType<typeof validateQuestions>['payload'];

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

/** Whether the server says that it has no attempt. False if it cannot be asked. */
function* isUnanswered(trainingId: Id, stepId: Id): Saga<boolean> {
  try {
    return (yield* fetchStepDetails(trainingId, stepId))?.step?.userstepstateState === 'notstarted';
  } catch {
    return false;
  }
}

function* postAnswers({ trainingId, stepId, stepType, timeSpent }: Attempt): Saga {
  const path = getValidateEndPoint(stepId, stepType);
  // A refusal, because no retry could change it.
  if (!path) throw new RefusedRequest(INVALID_STEP_TYPE);
  const questions = yield* select(formattedAnswersSelector, stepId);
  const response = yield* api.post(path, { questions, timespent: timeSpent });
  // A blank response may well be a success, and posting again would use up an attempt.
  if (isBlank(response) && (yield* isUnanswered(trainingId, stepId)))
    throw new Error('The answers were not recorded');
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

function* postAndShowResults(attempt: Attempt): Saga<boolean> {
  const { trainingId, stepId } = attempt;
  if (!(yield* withFailureToast('Failed to post the answers', postAnswers(attempt)))) return false;
  if (yield* select(isStepShownSelector, stepId)) yield* put(fetchStep(trainingId, stepId, true, false));
  else yield* refetchQuietly(attempt);
  yield* closeQuestions(stepId);
  return true;
}

function* sendNow(attempt: Attempt): Saga {
  const { trainingId, stepId, stepType } = attempt;
  const post = withFlag(QUIZ_VALIDATION_LOADING, postAndShowResults(attempt));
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
    yield* postAnswers(attempt);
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
  else yield* sendNow(action.payload);
}
