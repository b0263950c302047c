import { rememberRoute } from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import { Analytics } from '#/core/services/Analytics';
import { rememberSession } from '#/core/session/AuthSession';
import {
  put,
  type Saga,
  select,
  takeEvery,
  takeLatest,
  takeLatestPerKey,
  type WatcherList,
} from '#/core/store/effects';
import { reportFailure } from '#/core/store/failures';
import type { RootState } from '#/core/store/state';
import {
  answerSelector,
  buildInitialAnswers,
  checkMandatoryQuestions,
  DOCUMENT_TYPE_DOCUMENT,
  DOCUMENT_TYPE_VIDEO,
  type ExamAttachment,
  firstUnansweredMandatoryQuestionIndexSelector,
  type Id,
  originalQuestionsSelector,
  saveAttachment,
  selectAttachment,
  sendExamVideo,
  setInitialAnswers,
  stepSelector,
  storeInitialAnswers,
} from '#/modules/learning';

import { pickExamDocument, pickLibraryVideo, uploadRecordedVideo } from './attachments';

/** The returned selector is false once the step was restarted or the learner signed out. */
function* rememberAttempt(stepId: Id): Saga<(state: RootState) => boolean> {
  const attemptOf = (state: RootState) => stepSelector(state, stepId)?.attemptNumber;
  const attemptNumber = yield* select(attemptOf);
  const isSameSession = rememberSession();
  return state => isSameSession() && attemptOf(state) === attemptNumber;
}

function* setInitialAnswersSaga({
  payload: { stepId, callback },
}: ReturnType<typeof setInitialAnswers>): Saga {
  const questions = yield* select(originalQuestionsSelector, stepId);
  yield* put(storeInitialAnswers(stepId, buildInitialAnswers(questions)));
  callback?.();
}

const PICKERS = { [DOCUMENT_TYPE_VIDEO]: pickLibraryVideo, [DOCUMENT_TYPE_DOCUMENT]: pickExamDocument };

function* selectAttachmentSaga({ payload }: ReturnType<typeof selectAttachment>): Saga {
  const { stepId, answerId, type } = payload;
  if (!Object.hasOwn(PICKERS, type)) return;
  const isSameAttempt = yield* rememberAttempt(stepId);
  yield* put(saveAttachment(stepId, answerId, type, { isLoading: true }));

  let attachment: ExamAttachment | undefined;
  try {
    attachment = yield* PICKERS[type](payload);
  } catch (error) {
    if (yield* select(isSameAttempt)) reportFailure('Failed to upload an exam attachment', error);
  }
  if (!(yield* select(isSameAttempt))) return;
  if (attachment) Analytics.logEvent('UploadExamAttachment', { type, stepId });
  yield* put(saveAttachment(stepId, answerId, type, { isLoading: false, ...attachment }));
}

function* attachRecordedVideo({ payload }: ReturnType<typeof sendExamVideo>): Saga {
  const { stepId, answerId, uri } = payload;
  const isSameAttempt = yield* rememberAttempt(stepId);
  const isPreviewOnTop = rememberRoute();
  const save = (video: ExamAttachment) => put(saveAttachment(stepId, answerId, DOCUMENT_TYPE_VIDEO, video));
  const earlier = (yield* select(answerSelector, stepId, answerId))?.video;
  // An attached video stays until this one replaces it.
  const kept = earlier?.fileId ? earlier : { uri };
  yield* save({ ...kept, name: undefined, isLoading: true });
  try {
    const attachment = yield* uploadRecordedVideo(payload, uri);
    if (!(yield* select(isSameAttempt))) return;
    yield* save(attachment);
    if (isPreviewOnTop()) NavigationService.goBack();
  } catch (error) {
    if (!(yield* select(isSameAttempt))) return;
    yield* save({ ...kept, isLoading: false });
    reportFailure('Failed to upload an exam video', error);
  }
}

function* checkMandatoryQuestionsSaga({ payload }: ReturnType<typeof checkMandatoryQuestions>): Saga {
  const { stepId, successCallback, errorCallback } = payload;
  const index = yield* select(firstUnansweredMandatoryQuestionIndexSelector, { stepId });
  if (index === undefined) successCallback();
  else errorCallback(index);
}

export const examSagas: WatcherList = [
  takeLatest(setInitialAnswers, setInitialAnswersSaga),
  takeEvery(selectAttachment, selectAttachmentSaga),
  takeLatestPerKey(
    sendExamVideo,
    ({ payload }) => `${payload.stepId}/${payload.answerId}`,
    attachRecordedVideo,
  ),
  takeLatest(checkMandatoryQuestions, checkMandatoryQuestionsSaga),
];
