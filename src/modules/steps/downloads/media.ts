import {
  FILE_SYSTEM_PATH,
  isCopyOf,
  type MediaKind,
  stripQueryString,
  TYPE_IMAGE,
  TYPE_VIDEO,
} from '#/core/media/fileUtils';
import { type MediaFileRequest, removeFilesByList } from '#/core/media/mediaActions';
import { downloadAndStoreFile, downloadAndStoreFiles } from '#/core/media/mediaSagas';
import { systemRelativePathSelector } from '#/core/media/mediaSelectors';
import { call, put, type Saga, select } from '#/core/store/effects';
import {
  getStepFileName,
  type Id,
  type Loose,
  type QuizQuestion,
  stepFilesSelector,
} from '#/modules/learning';
import { files } from '#/platform/files';

const SCREEN = 'step';

const nameShared = (fileName: string) => `shared-${fileName}`;

/** Whether the name is that of a file which was downloaded for the step. */
export const isMediaOf = (name: string, stepId: Id, stepType: string) => {
  const fileName = getStepFileName(stepType, stepId);
  return isCopyOf(name, fileName) || isCopyOf(name, nameShared(fileName));
};

export function* removeStepMedia(stepId: Id, stepType: string): Saga {
  const { imgFiles, videoFiles } = yield* select(stepFilesSelector, stepId, stepType);
  const paths = [...Object.values(imgFiles), ...Object.values(videoFiles)];
  if (paths.length === 0) return;
  for (const path of paths) yield* call(files.remove, FILE_SYSTEM_PATH + path);
  yield* put(removeFilesByList(SCREEN, imgFiles, videoFiles));
}

const cachedPathOf = (kind: MediaKind, remoteUri: string) =>
  select(systemRelativePathSelector, kind, SCREEN, stripQueryString(remoteUri));

type Download = MediaFileRequest & { sharedPath?: string };

/**
 * The cache holds one file per URL, so a URL that is still in it belongs to another step as well. Its new file is
 * named after neither step, which keeps `removeStepMedia` away from it.
 */
function* prepareDownload(kind: MediaKind, { remoteUri, fileName }: MediaFileRequest): Saga<Download> {
  const sharedPath = yield* cachedPathOf(kind, remoteUri);
  return { remoteUri, fileName: sharedPath ? nameShared(fileName) : fileName, sharedPath };
}

function* removeReplacedFile(kind: MediaKind, { remoteUri, sharedPath }: Download): Saga {
  if (!sharedPath || sharedPath === (yield* cachedPathOf(kind, remoteUri))) return;
  yield* call(files.remove, FILE_SYSTEM_PATH + sharedPath);
}

export function* downloadVideo(fileName: string, remoteUri: string | null | undefined): Saga {
  if (!remoteUri) throw new Error('The step has no video file');
  const download = yield* prepareDownload(TYPE_VIDEO, { remoteUri, fileName });
  const path = yield* downloadAndStoreFile(TYPE_VIDEO, SCREEN, download, true);
  if (!path) throw new Error('The video was not stored');
  yield* removeReplacedFile(TYPE_VIDEO, download);
}

/** A hotspot question cannot be answered without its image. */
const imagesOf = (question: QuizQuestion, stepName: string) => {
  const fileName = `${stepName}-${question.questionanswerId}`;
  if (question.questionType === 'imagehotspot' && question.questionImage) {
    return [{ remoteUri: question.questionImage, fileName, isRequired: true }];
  }
  const { top, bottom } = (question.questionType === 'dragndrop' && question.response) || {};
  if (!top || !bottom) return [];
  return [...top, ...bottom].flatMap(({ img }, index) =>
    img ? [{ remoteUri: img, fileName: `${fileName}-${index}`, isRequired: false }] : [],
  );
};

type Questions = Loose<{ questions: QuizQuestion[]; originalQuestions: QuizQuestion[] }>;

/** Another attempt may ask other questions than the corrected one. */
const imagesOfQuiz = (stepName: string, { questions, originalQuestions }: Questions) => {
  const all = [...(questions ?? []), ...(originalQuestions ?? [])];
  const byId = new Map(all.map(question => [question.questionanswerId, question]));
  return [...byId.values()].flatMap(question => imagesOf(question, stepName));
};

/** Unless `force` is set, images that are already stored are skipped. */
export function* downloadQuizImages(stepName: string, content: Questions, force = false): Saga {
  const images = imagesOfQuiz(stepName, content);
  if (images.length === 0) return;
  const downloads: Download[] = [];
  for (const image of images) downloads.push(yield* prepareDownload(TYPE_IMAGE, image));
  const count = yield* downloadAndStoreFiles(TYPE_IMAGE, SCREEN, downloads, force);
  if (count === undefined) throw new Error('The images were not stored');
  for (const download of downloads) yield* removeReplacedFile(TYPE_IMAGE, download);
  for (const { remoteUri } of images.filter(({ isRequired }) => isRequired)) {
    if (!(yield* cachedPathOf(TYPE_IMAGE, remoteUri))) throw new Error('A hotspot image was not stored');
  }
}
