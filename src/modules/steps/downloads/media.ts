import { repeatOnReturn } from '#/core/api/repeatOnReturn';
import {
  FILE_SYSTEM_PATH,
  getScreenState,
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
import type { RootState } from '#/core/store/state';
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

type StepImage = MediaFileRequest & { isRequired?: boolean };

/** Whether the name is that of a file which was downloaded for the step. */
export const isMediaOf = (name: string, stepId: Id, stepType: string) => {
  const fileName = getStepFileName(stepType, stepId);
  return isCopyOf(name, fileName) || isCopyOf(name, SHARED + fileName);
};

/** Keeps the images that the step still uses. */
export function* removeStepMedia(stepId: Id, stepType: string, usedImages: readonly StepImage[] = []): Saga {
  const { imgFiles: allImages, videoFiles } = yield* select(stepFilesSelector, stepId, stepType);
  const used = new Set(usedImages.map(({ remoteUri }) => stripQueryString(remoteUri)));
  const imgFiles = Object.fromEntries(Object.entries(allImages).filter(([url]) => !used.has(url)));
  const paths = [...Object.values(imgFiles), ...Object.values(videoFiles)];
  if (paths.length === 0) return;
  for (const path of paths) yield* call(files.remove, FILE_SYSTEM_PATH + path);
  yield* put(removeFilesByList(SCREEN, imgFiles, videoFiles));
}

type Paths = ReadonlySet<string | undefined>;

/** The files of all steps' images. */
export const imagePathsSelector = (state: RootState): Paths =>
  new Set(Object.values(getScreenState(state, TYPE_IMAGE, SCREEN) ?? {}));

/** Undefined if only the record is left, as when the app was closed while it removed all downloads. */
function* cachedPathOf(kind: MediaKind, remoteUri: string): Saga<string | undefined> {
  const path = yield* select(systemRelativePathSelector, kind, SCREEN, stripQueryString(remoteUri));
  return path && (yield* call(files.exists, FILE_SYSTEM_PATH + path)) ? path : undefined;
}

const isOwn = (path: string, stepName: string) => isCopyOf(path.split('/').at(-1) ?? '', stepName);

/**
 * The cache holds one file per URL. If another step has stored it, the new file is named after neither step, which keeps
 * `removeStepMedia` away from it. Returns whether the file was stored.
 */
function* downloadMedia(
  kind: MediaKind,
  stepName: string,
  { remoteUri, fileName }: MediaFileRequest,
): Saga<boolean> {
  const earlierPath = yield* cachedPathOf(kind, remoteUri);
  const isShared = earlierPath && !isOwn(earlierPath, stepName);
  const request = { remoteUri, fileName: isShared ? SHARED + fileName : fileName };
  return Boolean(yield* downloadAndStoreFile(kind, SCREEN, request));
}

export function* downloadVideo(fileName: string, remoteUri: string | null | undefined): Saga {
  if (!remoteUri) throw new Error('The step has no video file');
  if (!(yield* downloadMedia(TYPE_VIDEO, fileName, { remoteUri, fileName })))
    throw new Error('The video was not stored');
}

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
function* hasLastingCopy(stepName: string, { remoteUri }: StepImage, outdated: Paths): Saga<boolean> {
  const path = yield* cachedPathOf(TYPE_IMAGE, remoteUri);
  return Boolean(path && !outdated.has(path) && (isOwn(path, stepName) || path.includes(`/${SHARED}`)));
}

/** In milliseconds. A host that takes longer to fail is not asked for other images. */
const SILENCE_LIMIT = 30_000;

/** Throws if an image could not be loaded. */
function* downloadMissingImages(stepName: string, images: StepImage[], outdated: Paths): Saga {
  const silentHosts = new Set<string | undefined>();
  let failures = 0;
  for (const image of images) {
    const host = image.remoteUri.split('/')[2];
    if (yield* hasLastingCopy(stepName, image, outdated)) continue;
    const start = performance.now();
    if (!silentHosts.has(host) && (yield* downloadMedia(TYPE_IMAGE, stepName, image))) continue;
    if (performance.now() - start > SILENCE_LIMIT) silentHosts.add(host);
    failures += 1;
  }
  if (failures > 0) throw new Error(`${failures} images were not stored`);
}

/**
 * Downloads the images that are missing or outdated. An outdated one stays if it can't be loaded. Fails only without a
 * required image. Returns all images of the step.
 */
export function* downloadImages(
  stepName: string,
  content: StepContent,
  outdated: Paths = new Set(),
): Saga<StepImage[]> {
  const own = content.kind === 'questions' ? imagesOfQuestions(stepName, content) : [];
  const required = own.filter(({ isRequired }) => isRequired);
  const images = [...new Set([...required, ...own, ...imagesInTexts(stepName, content)])];
  yield* withFailureWarning(
    'Failed to download images of a step',
    repeatOnReturn(() => downloadMissingImages(stepName, images, outdated)),
  );
  for (const { remoteUri } of required) {
    if (!(yield* cachedPathOf(TYPE_IMAGE, remoteUri))) throw new Error('A hotspot image was not stored');
  }
  return images;
}
