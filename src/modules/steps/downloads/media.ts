import { FILE_SYSTEM_PATH, stripQueryString, TYPE_IMAGE, TYPE_VIDEO } from '#/core/media/fileUtils';
import { removeFilesByList } from '#/core/media/mediaActions';
import { downloadAndStoreFile, downloadAndStoreFiles } from '#/core/media/mediaSagas';
import { systemRelativePathSelector } from '#/core/media/mediaSelectors';
import { call, put, type Saga, select } from '#/core/store/effects';
import { type Id, type QuizQuestion, type StepContentResponse, stepFilesSelector } from '#/modules/learning';
import { files } from '#/platform/files';

const SCREEN = 'step';

export function* removeStepMedia(stepId: Id, stepType: string): Saga {
  const { imgFiles, videoFiles } = yield* select(stepFilesSelector, stepId, stepType);
  const paths = [...Object.values(imgFiles), ...Object.values(videoFiles)];
  if (paths.length === 0) return;
  for (const path of paths) yield* call(files.remove, FILE_SYSTEM_PATH + path);
  yield* put(removeFilesByList(SCREEN, imgFiles, videoFiles));
}

export function* downloadVideo(fileName: string, remoteUri: string | null | undefined): Saga {
  if (!remoteUri) throw new Error('The step has no video file');
  const path = yield* downloadAndStoreFile(TYPE_VIDEO, SCREEN, { remoteUri, fileName }, true);
  if (!path) throw new Error('The video was not stored');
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

export function* downloadQuizImages(stepName: string, { questions }: StepContentResponse): Saga {
  const images = (questions ?? []).flatMap(question => imagesOf(question, stepName));
  if (images.length === 0) return;
  const count = yield* downloadAndStoreFiles(TYPE_IMAGE, SCREEN, images, true);
  if (count === undefined) throw new Error('The images were not stored');
  for (const { remoteUri } of images.filter(({ isRequired }) => isRequired)) {
    const path = yield* select(systemRelativePathSelector, TYPE_IMAGE, SCREEN, stripQueryString(remoteUri));
    if (!path) throw new Error('A hotspot image was not stored');
  }
}
