import { api } from '#/core/api/api';
import { getScormZipUrl, isScorm } from '#/core/content/scormUtils';
import { buildScreencastUrl, buildWebcastUrl } from '#/core/content/urls';
import { DateUtils } from '#/core/dates/DateUtils';
import { Analytics } from '#/core/services/Analytics';
import { clearStore } from '#/core/session/authActions';
import { call, put, race, type Saga, select, take } from '#/core/store/effects';
import { withFailureToast, withFailureWarning } from '#/core/store/failures';
import {
  type downloadStep,
  getStepFileName,
  type Id,
  resetStepsOffline,
  STEP_QUIZ,
  STEP_RANDOM_QUIZ,
  type StepContentResponse,
  stepSelector,
  type storeStep,
  storeStepOffline,
} from '#/modules/learning';
import { fetchScormData, importScormZip, storeScormData } from '#/modules/scorm';

import { fetchAndStoreStep } from '../sagas/fetchStep';
import { downloadDocument } from './documents';
import { downloadQuizImages, downloadVideo, removeStepMedia } from './media';

function* downloadScormPackage(stepId: Id, { idtraining, data }: StepContentResponse): Saga {
  const ownerId = data?.idorigin || idtraining;
  if (!isScorm(data?.datafromlms) || !ownerId || !data?.uid) throw new Error('The step has no SCORM package');
  if (!(yield* call(importScormZip, stepId, getScormZipUrl(ownerId, data.uid)))) {
    throw new Error('The package was not imported');
  }
  // Creates the learner's state of the step, to which the offline values are sent.
  yield* api.post(`/userstepstates/UniqueUSS/${stepId}`, {
    state: 'pending',
    date: DateUtils.currentUtcMysqlDate(),
  });
  const stored = yield* fetchScormData(stepId);
  if (!stored || !stored.userstepstateId) throw new Error('The server has no SCORM data for the step');
  yield* put(storeScormData(stepId, stored.userstepstateId, stored.data));
}

function* downloadFilesOfKind(stepId: Id, stepType: string, content: StepContentResponse): Saga {
  const name = getStepFileName(stepType, stepId);
  const { url, sdLink, recordId, webcastId, videoDetails } = content;
  switch (stepType) {
    case STEP_QUIZ:
    case STEP_RANDOM_QUIZ:
      return yield* downloadQuizImages(name, content, true);
    case 'video':
      return yield* downloadVideo(name, url && (sdLink || url));
    case 'webcast':
      return yield* downloadVideo(name, buildWebcastUrl(recordId, webcastId));
    case 'screencast':
      return yield* downloadVideo(name, recordId && buildScreencastUrl(recordId));
    case 'screencast_omatic':
      return yield* downloadVideo(name, videoDetails?.url);
    case 'document':
      return yield* downloadDocument(content);
    case 'scorm':
      return yield* downloadScormPackage(stepId, content);
  }
}

function* handleDownload(stepId: Id, stepType: string, content: StepContentResponse): Saga {
  yield* removeStepMedia(stepId, stepType);
  yield* downloadFilesOfKind(stepId, stepType, content);
  yield* put(storeStepOffline(stepId, 'terminated'));
}

function* fetchAndDownload(trainingId: Id, stepId: Id, stepType: string): Saga {
  const { content } = yield* fetchAndStoreStep(trainingId, stepId);
  yield* handleDownload(stepId, stepType, content);
}

/** Clears the step's mark if the download fails. */
function* keepMarked(stepId: Id, download: Saga<boolean>): Saga {
  const { isDone } = yield* race({
    isDone: download,
    // Both delete the files stored so far, and clear the step's state.
    interrupted: take([resetStepsOffline.type, clearStore.type]),
  });
  if (isDone === false) yield* put(storeStepOffline(stepId));
}

let running = 0;

/** Whether steps are being downloaded by this run of the app. */
export const isDownloading = () => running > 0;

export function* downloadStepSaga({ payload }: ReturnType<typeof downloadStep>): Saga {
  const { trainingId, stepId, stepType } = payload;
  running += 1;
  try {
    Analytics.logEvent('DownloadStep', payload);
    yield* put(storeStepOffline(stepId, 'in_progress'));
    const download = fetchAndDownload(trainingId, stepId, stepType);
    yield* keepMarked(stepId, withFailureToast('Failed to download the step', download));
  } finally {
    running -= 1;
  }
}

/** Opening a downloaded random quiz brings other questions, whose images the download lacks. */
export function* completeDownloadSaga({ payload: { stepId, content } }: ReturnType<typeof storeStep>): Saga {
  const { type, downloadState } = (yield* select(stepSelector, stepId)) ?? {};
  const isQuiz = type === STEP_QUIZ || type === STEP_RANDOM_QUIZ;
  if (!isQuiz || downloadState !== 'terminated' || content?.kind !== 'questions') return;
  const download = downloadQuizImages(getStepFileName(type, stepId), content);
  yield* keepMarked(stepId, withFailureWarning('Failed to download the images of a quiz', download));
}
