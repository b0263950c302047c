import { repeatOnReturn } from '#/core/api/repeatOnReturn';
import {
  FILE_SYSTEM_PATH,
  isCopyOf,
  isImageFileUrl,
  type MediaKind,
  stripQueryString,
  TYPE_IMAGE,
  TYPE_VIDEO,
} from '#/core/media/fileUtils';
import { type MediaFileRequest, removeFilesByList } from '#/core/media/mediaActions';
import { downloadAndStoreFile } from '#/core/media/mediaSagas';
import { systemRelativePathSelector } from '#/core/media/mediaSelectors';
import { call, put, type Saga, select } from '#/core/store/effects';
import { withFailureWarning } from '#/core/store/failures';
import { getImageUrls } from '#/kit/html/richTextTree';
import {
  getStepFileName,
  type Id,
  type QuestionsContent,
  type QuizQuestion,
  type StepContent,
  stepFilesSelector,
} from '#/modules/learning';
import { files } from '#/platform/files';

const SCREEN = 'step';

const SHARED = 'shared-';

/** Whether the name is that of a file which was downloaded for the step. */
export const isMediaOf = (name: string, stepId: Id, stepType: string) => {
  const fileName = getStepFileName(stepType, stepId);
  return isCopyOf(name, fileName) || isCopyOf(name, SHARED + fileName);
};

export function* removeStepMedia(stepId: Id, stepType: string): Saga {
  const { imgFiles, videoFiles } = yield* select(stepFilesSelector, stepId, stepType);
  const paths = [...Object.values(imgFiles), ...Object.values(videoFiles)];
  if (paths.length === 0) return;
  for (const path of paths) yield* call(files.remove, FILE_SYSTEM_PATH + path);
  yield* put(removeFilesByList(SCREEN, imgFiles, videoFiles));
}

/** Undefined if only the record is left, as when the app was closed while it removed all downloads. */
function* cachedPathOf(kind: MediaKind, remoteUri: string): Saga<string | undefined> {
  const path = yield* select(systemRelativePathSelector, kind, SCREEN, stripQueryString(remoteUri));
  return path && (yield* call(files.exists, FILE_SYSTEM_PATH + path)) ? path : undefined;
}

/**
 * The cache holds one file per URL, so a URL that is still in it belongs to another step as well. Its new file is
 * named after neither step, which keeps `removeStepMedia` away from it. Returns whether the file was stored.
 */
function* downloadMedia(kind: MediaKind, { remoteUri, fileName }: MediaFileRequest): Saga<boolean> {
  const isShared = Boolean(yield* cachedPathOf(kind, remoteUri));
  const request = { remoteUri, fileName: isShared ? SHARED + fileName : fileName };
  return Boolean(yield* downloadAndStoreFile(kind, SCREEN, request, true));
}

export function* downloadVideo(fileName: string, remoteUri: string | null | undefined): Saga {
  if (!remoteUri) throw new Error('The step has no video file');
  if (!(yield* downloadMedia(TYPE_VIDEO, { remoteUri, fileName })))
    throw new Error('The video was not stored');
}

type StepImage = MediaFileRequest & { isRequired?: boolean };

/** A hotspot question cannot be answered without its image. */
const imagesOf = (question: QuizQuestion, stepName: string): StepImage[] => {
  const fileName = `${stepName}-${question.questionanswerId}`;
  if (question.questionType === 'imagehotspot' && question.questionImage) {
    return [{ remoteUri: question.questionImage, fileName, isRequired: true }];
  }
  const { top, bottom } = (question.questionType === 'dragndrop' && question.response) || {};
  if (!top || !bottom) return [];
  return [...top, ...bottom].flatMap(({ img }, index) =>
    img ? [{ remoteUri: img, fileName: `${fileName}-${index}` }] : [],
  );
};

/** Another attempt may ask other questions than the corrected one. */
const imagesOfQuestions = (stepName: string, { questions, originalQuestions }: QuestionsContent) => {
  const all = [...(questions ?? []), ...(originalQuestions ?? [])];
  const byId = new Map(all.map(question => [question.questionanswerId, question]));
  return [...byId.values()].flatMap(question => imagesOf(question, stepName));
};

const textsIn = (value: unknown): string[] => {
  if (typeof value === 'string') return [value];
  return typeof value === 'object' && value ? Object.values(value).flatMap(textsIn) : [];
};

/** Any field may be HTML: a question, its explanation, a word to drag. */
const imagesInTexts = (stepName: string, content: StepContent): StepImage[] => {
  const urls = new Set(textsIn(content).flatMap(getImageUrls).filter(isImageFileUrl));
  return [...urls].map((remoteUri, index) => ({ remoteUri, fileName: `${stepName}-text-${index}` }));
};

/** Whether the image is stored, and stays so when another step is downloaded again. */
function* hasLastingCopy(stepName: string, { remoteUri }: StepImage): Saga<boolean> {
  const name = (yield* cachedPathOf(TYPE_IMAGE, remoteUri))?.split('/').at(-1) ?? '';
  return isCopyOf(name, stepName) || name.startsWith(SHARED);
}

/** In milliseconds. A host that takes longer to fail is not asked for other images. */
const SILENCE_LIMIT = 30_000;

/** Throws if an image is missing in the end. */
function* downloadMissingImages(stepName: string, images: StepImage[]): Saga {
  const silentHosts = new Set<string | undefined>();
  let missing = 0;
  for (const image of images) {
    const host = image.remoteUri.split('/')[2];
    if (yield* hasLastingCopy(stepName, image)) continue;
    const start = performance.now();
    if (!silentHosts.has(host) && (yield* downloadMedia(TYPE_IMAGE, image))) continue;
    if (performance.now() - start > SILENCE_LIMIT) silentHosts.add(host);
    if (!(yield* cachedPathOf(TYPE_IMAGE, image.remoteUri))) missing += 1;
  }
  if (missing > 0) throw new Error(`${missing} images were not stored`);
}

/** Fails only without a required image. Those that are already stored are skipped. */
export function* downloadImages(stepName: string, content: StepContent): Saga {
  const own = content.kind === 'questions' ? imagesOfQuestions(stepName, content) : [];
  const others = [...own.filter(({ isRequired }) => !isRequired), ...imagesInTexts(stepName, content)];
  yield* downloadMissingImages(
    stepName,
    own.filter(({ isRequired }) => isRequired),
  );
  yield* withFailureWarning(
    'Failed to download images of a step',
    repeatOnReturn(() => downloadMissingImages(stepName, others)),
  );
}
