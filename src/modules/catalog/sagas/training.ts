import { api } from '#/core/api/api';
import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import { userDisplayNameSelector, userSelector } from '#/core/profile/profileSelectors';
import { isBlank } from '#/core/records';
import { LinkService } from '#/core/services/LinkService';
import { ToastService } from '#/core/services/ToastService';
import { rememberSession } from '#/core/session/AuthSession';
import { isConnectedSelector } from '#/core/store/connection';
import { delay, put, race, type Saga, select } from '#/core/store/effects';
import { fetchOrUseStored, withFailureToast, withFailureWarning } from '#/core/store/failures';
import { withFlag } from '#/core/store/flags';
import { waitForIdle } from '#/core/store/idle';
import { rememberRequest } from '#/core/store/lateResponses';
import type { RootState } from '#/core/store/state';

import { type postTrainingReview, storeTraining } from '../actions';
import { getTrainingFlagKey } from '../constants';
import { formatTraining, type TrainingResponse } from '../formatters/training';
import { fetchTabReviews, refreshReviews } from '../reviews/actions';
import { trainingLastFetchDateSelector, trainingSelector } from '../selectors/training';

export type TrainingAction = { type: string; payload: { trainingId: number } };

export function* fetchTraining(trainingId: number): Saga {
  const mayReplace = rememberRequest();
  const response = yield* api.get<TrainingResponse>(
    `/trainings/Quillstore/getQuillstoreTrainingDetails/${trainingId}`,
  );
  const training = formatTraining(response);
  if (mayReplace(`catalog training ${trainingId}`)) yield* put(storeTraining(trainingId, training));
}

/** Only logs a failure, which must not turn an accepted write into a failed one. Returns whether it succeeded. */
export const refetchQuietly = (trainingId: number) =>
  withFailureWarning('Failed to refetch a catalog training', fetchTraining(trainingId));

/** How long the learner waits, after a failed write, for the server to tell whether it arrived. */
const CHECK_LIMIT = 10_000;

/** The write may have arrived although it failed, and a repeat would be refused. So the refetched training decides. */
export function* writeOrConfirm(
  trainingId: number,
  write: Saga<unknown>,
  isRecorded: (state: RootState, trainingId: number) => boolean,
): Saga<unknown> {
  try {
    return yield* write;
  } catch (error) {
    const { isRefetched } = yield* race({
      isRefetched: refetchQuietly(trainingId),
      late: delay(CHECK_LIMIT),
    });
    if (!isRefetched || !(yield* select(isRecorded, trainingId))) throw error;
  }
}

export function* refetchTrainingSaga({ payload }: TrainingAction): Saga {
  if (yield* select(isConnectedSelector)) yield* refetchQuietly(payload.trainingId);
}

function* loadTraining(trainingId: number): Saga {
  const isStored = (yield* select(trainingLastFetchDateSelector, trainingId)) !== null;
  yield* waitForIdle();
  yield* fetchOrUseStored(
    getTrainingFlagKey('TRAINING_ERROR', trainingId),
    isStored,
    fetchTraining(trainingId),
  );
}

/** Replaces the training's page with a loader, then with the training or an error. */
export const loadTrainingPage = (trainingId: number) =>
  withFlag(getTrainingFlagKey('TRAINING_LOADING', trainingId), loadTraining(trainingId));

export const fetchTrainingSaga = ({ payload }: TrainingAction) => loadTrainingPage(payload.trainingId);

export function* refreshCatalogDetailSaga({ payload: { trainingId } }: TrainingAction): Saga {
  if (!(yield* select(isConnectedSelector))) return;
  const refresh = withFailureToast('Failed to refresh a catalog training', fetchTraining(trainingId));
  if (yield* withFlag(getTrainingFlagKey('CATALOG_TRAINING_REFRESH', trainingId), refresh)) {
    yield* put(refreshReviews(trainingId));
  }
}

function* openProgram(trainingId: number): Saga {
  const isTrainingOnTop = rememberRoute();
  const reserved = LinkService.reserveWindow();
  try {
    const { token, iddocument } = yield* api.get<{ token?: string; iddocument?: number | string }>(
      `/documents/getTrainingProgram/${trainingId}`,
      { type: 'trainingProgram' },
    );
    if (!token || !iddocument) throw new Error('The training has no program document');
    const { url } = yield* api.get<{ url?: string }>(`/documents/downloadDocument/${iddocument}`, { token });
    if (!url) throw new Error('The program document has no URL');
    if (isTrainingOnTop()) reserved.openUrl(url);
  } finally {
    reserved.release();
  }
}

export const showTrainingProgramSaga = ({ payload: { trainingId } }: TrainingAction) =>
  withFlag(
    getTrainingFlagKey('CATALOG_TRAINING_PROGRAM_LOADING', trainingId),
    withFailureToast('Failed to open a training program', openProgram(trainingId)),
  );

type ReviewAction = ReturnType<typeof postTrainingReview>;

/** A local copy of the review, so that the page does not ask for a second review. */
function* storeOwnReview({ trainingId, title, content, rating, share }: ReviewAction['payload']): Saga {
  const { firstname, lastname, img } = yield* select(userSelector);
  const userReview = {
    userFirstName: firstname ?? '',
    userLastName: lastname ?? '',
    userDisplayName: (yield* select(userDisplayNameSelector)) ?? '',
    userImgUrl: img ?? '',
    value: rating,
    title,
    content,
    date: DateUtils.currentUtcMysqlDate(),
    isShared: share,
  };
  yield* put(storeTraining(trainingId, { userReview }));
}

const hasOwnReviewSelector = (state: RootState, trainingId: number) =>
  Boolean(trainingSelector(state, trainingId)?.userReview);

function* postReview(review: ReviewAction['payload']): Saga {
  const { trainingId, title, content, rating, share } = review;
  const isFormOnTop = rememberRoute();
  const isSameSession = rememberSession();
  const post = api.post(`/reviews/Quillstore/post_review/${trainingId}`, {
    'review-title': title,
    'review-content': content,
    'review-value': rating,
    'review-share': share,
  });
  const response = yield* writeOrConfirm(trainingId, post, hasOwnReviewSelector);
  const isRefetched = yield* refetchQuietly(trainingId);
  if (!isSameSession()) return;
  if (isRefetched && isBlank(response) && !(yield* select(hasOwnReviewSelector, trainingId)))
    throw new Error('The review was not recorded');
  if (!isRefetched) yield* storeOwnReview(review);
  yield* put(fetchTabReviews(trainingId));
  if (isFormOnTop()) NavigationService.goBack();
  ToastService.showSuccess(i18n.t('review_sent'));
}

export const postTrainingReviewSaga = ({ payload }: ReviewAction) =>
  withFlag(
    getTrainingFlagKey('CATALOG_TRAINING_POST_REVIEW_LOADING', payload.trainingId),
    withFailureToast('Failed to post a review', postReview(payload)),
  );
