import { api } from '#/core/api/api';
import { reasonOf } from '#/core/api/ApiClient';
import { getLocalFileExtension, uploadS3File } from '#/core/api/uploads';
import { ALL_ALLOWED_EXTENSIONS, MAX_ALLOWED_SIZE } from '#/core/content/fileTypes';
import { getStepEndpoint } from '#/core/content/stepUtils';
import { i18n } from '#/core/i18n/i18n';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { isBlank } from '#/core/records';
import { ToastService } from '#/core/services/ToastService';
import { isConnectedSelector } from '#/core/store/connection';
import { call, put, type Saga, select, takeEvery, type WatcherList } from '#/core/store/effects';
import { reportFailure } from '#/core/store/failures';
import { withFlag } from '#/core/store/flags';
import {
  refreshTraining,
  type StepContentResponse,
  stepContentSelector,
  storeStepUpload,
} from '#/modules/learning';
import { pickers } from '#/platform/pickers';
import type { PickedFile } from '#/platform/pickers/types';

import { getUploadLoadingFlag } from '../constants';
import { selectAttachment } from './actions';

function* pickFile(): Saga<PickedFile | null> {
  try {
    return yield* call(pickers.pickDocument);
  } catch (error) {
    reportFailure('The document picker failed', error);
    return null;
  }
}

/** The reason to show if the file is not accepted. */
const findFault = ({ uri, name, size }: PickedFile) => {
  if (!ALL_ALLOWED_EXTENSIONS.includes(getLocalFileExtension({ uri, name }))) {
    return i18n.t('invalid_extension');
  }
  const isTooBig = (size ?? 0) > MAX_ALLOWED_SIZE;
  return isTooBig && i18n.t('file_too_big', { size: Math.round(MAX_ALLOWED_SIZE / 1_000_000) });
};

function* uploadFile(
  trainingId: number,
  stepId: number,
  file: PickedFile,
): Saga<{ fileId: number; url: string }> {
  const path = `stepuploadfile/${trainingId}/${stepId}/`;
  const { fileId, url = '' } = yield* uploadS3File(file, { bucket: 'training', path });
  if (!fileId) throw new Error('The upload returned no file id');
  return { fileId, url };
}

/** False if the server still has no file for the step, or only another one that was handed in before. */
function* isHandedIn(stepId: number, fileName: string): Saga<boolean> {
  const before = yield* select(stepContentSelector, stepId);
  const after = yield* api.get<StepContentResponse | null>(getStepEndpoint(stepId, 'fileupload'));
  if (!after?.url) return false;
  return after.name === fileName || before?.kind !== 'fileupload' || after.url !== before.url;
}

function* validateStep(stepId: number, fileId: number, fileName: string): Saga {
  const iduser = yield* select(userIdSelector);
  const response = yield* api.post(`/step_fileupload/validate/${stepId}`, {
    state: 'success',
    idfile: fileId,
    iduser,
  });
  if (isBlank(response) && !(yield* isHandedIn(stepId, fileName)))
    throw new Error('The server has not recorded the file');
}

function* handIn(trainingId: number, stepId: number): Saga {
  const file = yield* pickFile();
  if (!file) return;
  const fault = findFault(file);
  if (fault) return ToastService.showError(fault);
  try {
    const { fileId, url } = yield* uploadFile(trainingId, stepId, file);
    yield* validateStep(stepId, fileId, file.name);
    yield* put(storeStepUpload(stepId, file.name, url));
    yield* put(refreshTraining(trainingId, { silent: true }));
  } catch (error) {
    console.warn('Failed to hand in a file', error);
    ToastService.showError(reasonOf(error) || i18n.t('something_went_wrong'));
  }
}

function* selectAttachmentSaga({
  payload: { trainingId, stepId },
}: ReturnType<typeof selectAttachment>): Saga {
  if (!(yield* select(isConnectedSelector))) return ToastService.showError(i18n.t('no_connection'));
  yield* withFlag(getUploadLoadingFlag(trainingId, stepId), handIn(trainingId, stepId));
}

export const fileUploadStepSaga: WatcherList = [takeEvery(selectAttachment, selectAttachmentSaga)];
