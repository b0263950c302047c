import { api } from '#/core/api/api';
import { repeatOnReturn } from '#/core/api/repeatOnReturn';
import { getScormZipUrl, isScorm } from '#/core/content/scormUtils';
import { buildScreencastUrl, buildWebcastUrl } from '#/core/content/urls';
import { DateUtils } from '#/core/dates/DateUtils';
import { documentForStepFormatter } from '#/core/documents/documentSelectors';
import { stripQueryString, TYPE_VIDEO } from '#/core/media/fileUtils';
import { systemRelativePathSelector } from '#/core/media/mediaSelectors';
import { Analytics } from '#/core/services/Analytics';
import { clearStore } from '#/core/session/authActions';
import { call, put, race, type Saga, select, take } from '#/core/store/effects';
import { withFailureToast, withFailureWarning } from '#/core/store/failures';
import type { RootState } from '#/core/store/state';
import {
  type downloadStep,
  formatStepContent,
  getStepFileName,
  type Id,
  isDownloadShowingSelector,
  listDownloadedTraining,
  resetStepsOffline,
  STEP_QUIZ,
  STEP_RANDOM_QUIZ,
  STEP_SURVEY,
  type StepContent,
  type StepContentResponse,
  stepSelector,
  type storeStep,
  storeStepOffline,
} from '#/modules/learning';
import { fetchScormData, importScormZip, storeScormData } from '#/modules/scorm';
import { keepAwake } from '#/platform/keepAwake';

import { fetchAndStoreStep } from '../sagas/fetchStep';
import { downloadDocument } from './documents';
import { downloadImages, downloadVideo, imagePathsSelector, removeStepMedia } from './media';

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
  yield* put(storeScormData(stepId, stored.userstepstateId, stored.data, data.href ?? undefined));
}

/** Empty for a step without a video. */
const getVideoUrl = (content: StepContent) => {
  switch (content.kind) {
    case 'video':
      return content.url && (content.sdLink || content.url);
    case 'webcast':
      return buildWebcastUrl(content.recordId, content.webcastId);
    case 'screencast':
      return content.recordId && buildScreencastUrl(content.recordId);
    case 'screencast_omatic':
      return content.url;
  }
};

function* downloadFilesOfKind(
  stepId: Id,
  stepType: string,
  content: StepContentResponse,
  outdatedImages: ReturnType<typeof imagePathsSelector>,
): Saga {
  const name = getStepFileName(stepType, stepId);
  switch (stepType) {
    case STEP_QUIZ:
    case STEP_RANDOM_QUIZ:
    case STEP_SURVEY:
    case 'text': {
      const images = yield* downloadImages(name, formatStepContent(stepType, content), outdatedImages);
      return yield* removeStepMedia(stepId, stepType, images);
    }
    case 'video':
    case 'webcast':
    case 'screencast':
    case 'screencast_omatic':
      // First, because the device may not have room for both.
      yield* removeStepMedia(stepId, stepType);
      return yield* downloadVideo(name, getVideoUrl(formatStepContent(stepType, content)));
    case 'document':
      return yield* downloadDocument(content);
    case 'scorm':
      return yield* downloadScormPackage(stepId, content);
  }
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
  const allowSleep = keepAwake();
  try {
    Analytics.logEvent('DownloadStep', payload);
    yield* put(storeStepOffline(stepId, 'in_progress'));
    // The company may have replaced these. Each is fetched once, even if the download is repeated.
    const outdatedImages = yield* select(imagePathsSelector);
    const download = repeatOnReturn(function* () {
      const { content } = yield* fetchAndStoreStep(trainingId, stepId);
      yield* downloadFilesOfKind(stepId, stepType, content, outdatedImages);
      yield* put(storeStepOffline(stepId, 'terminated'));
      yield* put(listDownloadedTraining(trainingId));
    });
    yield* keepMarked(stepId, withFailureToast('Failed to download the step', download));
  } finally {
    allowSleep();
    running -= 1;
  }
}

/** Whether the step's document or video is not on the device. */
const isFileMissingSelector = (state: RootState, content: StepContent) => {
  if (content.kind === 'document') {
    return Boolean(content.boxid && !documentForStepFormatter(state.documents, content.boxid));
  }
  const url = getVideoUrl(content);
  return Boolean(url && !systemRelativePathSelector(state, TYPE_VIDEO, 'step', stripQueryString(url)));
};

/**
 * Opening a downloaded random quiz brings other questions, whose images the download lacks, as do those that failed to
 * load or were not downloaded by earlier versions. If the company has replaced a document or video, the learner has to
 * download the step again.
 */
export function* completeDownloadSaga({ payload: { stepId, content } }: ReturnType<typeof storeStep>): Saga {
  const { type = '', downloadState } = (yield* select(stepSelector, stepId)) ?? {};
  if (downloadState !== 'terminated' || !content) return;
  if (content.kind === 'questions' || content.kind === 'text') {
    const download = repeatOnReturn(() => downloadImages(getStepFileName(type, stepId), content));
    yield* keepMarked(stepId, withFailureWarning('Failed to download the images of a step', download));
  } else if (yield* select(isFileMissingSelector, content)) {
    yield* put(storeStepOffline(stepId));
    // After a late response, the old file may be playing. The next download removes it.
    if (!(yield* select(isDownloadShowingSelector))) yield* removeStepMedia(stepId, type);
  }
}
