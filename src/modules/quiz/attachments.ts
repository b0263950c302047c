import {
  getLocalFileExtension,
  type LocalFile,
  postFile,
  toUploadFile,
  uploadS3File,
} from '#/core/api/uploads';
import { ALL_ALLOWED_EXTENSIONS, MAX_ALLOWED_SIZE } from '#/core/content/fileTypes';
import { i18n } from '#/core/i18n/i18n';
import { mediaPicker } from '#/core/services/MediaPicker';
import { ToastService } from '#/core/services/ToastService';
import { call, type Saga } from '#/core/store/effects';
import { type ExamAttachment, type Id, MAX_ALLOWED_SIZE_VIDEO } from '#/modules/learning';
import { files } from '#/platform/files';
import { pickers } from '#/platform/pickers';
import { getRecordingType } from '#/platform/videoRecorder';

type AnswerIds = { trainingId: Id; stepId: Id; answerId: Id };

type Limits = { extensions: readonly string[]; maxSize: number };

const LIBRARY_VIDEO: Limits = { extensions: ['mp4', 'mov'], maxSize: MAX_ALLOWED_SIZE_VIDEO };
const DOCUMENT: Limits = { extensions: [...ALL_ALLOWED_EXTENSIONS, 'zip'], maxSize: MAX_ALLOWED_SIZE };

/** Shows a toast with the reason when the file is refused. */
function checkFile(file: LocalFile, size: number | undefined, { extensions, maxSize }: Limits) {
  if (!extensions.includes(getLocalFileExtension(file))) {
    ToastService.showError(i18n.t('invalid_extension'));
    return false;
  }
  if (size !== undefined && size > maxSize) {
    ToastService.showError(i18n.t('file_too_big', { size: Math.round(maxSize / 1_000_000) }));
    return false;
  }
  return true;
}

function* uploadToFileStore(...[file, destination]: Parameters<typeof uploadS3File>): Saga<ExamAttachment> {
  const { name, fileId } = yield* uploadS3File(file, destination);
  if (!fileId) throw new Error('The upload returned no file id');
  return { uri: file.uri, name, fileId };
}

function* uploadToDocumentService(picked: LocalFile): Saga<ExamAttachment> {
  const file = yield* call(toUploadFile, picked);
  const response = yield* postFile<{ boxId?: Id } | null>('/mobiles/uploadBoxFile', { file });
  if (!response?.boxId) throw new Error('The upload returned no document id');
  return { uri: picked.uri, name: file.name, boxId: response.boxId };
}

const getVideoName = (answerId: Id) => `exam-answer-${answerId}-${Date.now()}`;

/** Returns nothing when the learner cancels or the file is refused. Throws when the upload fails. */
export function* pickLibraryVideo({ answerId }: AnswerIds): Saga<ExamAttachment | undefined> {
  // The picker reports its own failures.
  const video = yield* call(() =>
    mediaPicker.launchImageLibrary({ mediaType: 'video', displayError: true }).catch(() => null),
  );
  if (!video) return undefined;
  const details = yield* call(() => files.info(video.uri).catch(() => undefined));
  if (!checkFile(video, details?.size, LIBRARY_VIDEO)) return undefined;
  return yield* uploadToFileStore(video, {
    bucket: 'picture',
    path: 'trainings/',
    baseName: getVideoName(answerId),
  });
}

/** Returns nothing when the learner cancels or the file is refused. Throws when the upload fails. */
export function* pickExamDocument({ trainingId, stepId }: AnswerIds): Saga<ExamAttachment | undefined> {
  const file = yield* call(() => pickers.pickDocument());
  if (!file || !checkFile(file, file.size, DOCUMENT)) return undefined;
  if (getLocalFileExtension(file) !== 'zip') return yield* uploadToDocumentService(file);
  return yield* uploadToFileStore(file, { bucket: 'training', path: `examzips/${trainingId}/${stepId}/` });
}

export function* uploadRecordedVideo(
  { trainingId, stepId, answerId }: AnswerIds,
  uri: string,
): Saga<ExamAttachment> {
  const mimeType = yield* call(getRecordingType, uri);
  return yield* uploadToFileStore(
    { uri, mimeType },
    { bucket: 'training', path: `examrecords/${trainingId}/${stepId}/`, baseName: getVideoName(answerId) },
  );
}
