import { isPackageOf } from '#/core/content/scormUtils';
import { isCopyOf } from '#/core/media/fileUtils';
import { call, put, type Saga, select } from '#/core/store/effects';
import { withFailureWarning } from '#/core/store/failures';
import type { RootState } from '#/core/store/state';
import { resetProgressStepsOffline, type StepItem } from '#/modules/learning';
import { files } from '#/platform/files';

import { isDownloading } from './downloadStep';
import { isMediaOf, removeStepMedia } from './media';
import { DOWNLOAD_DIRECTORIES } from './removeDownloadedSteps';

/** The file name without its extension, which is encoded in some stored paths. */
const stemOf = (path: string) => path.slice(path.lastIndexOf('/') + 1).split('.')[0];

const storedStemsSelector = ({ media, documents }: RootState) => {
  const documentPaths = Object.values(documents).flatMap(stored => [
    stored?.fileUri,
    stored?.originalFileUri,
  ]);
  const mediaPaths = [media.images.step, media.videos.step].flatMap(stored => Object.values(stored ?? {}));
  return new Set([...documentPaths, ...mediaPaths].map(path => stemOf(path ?? '')));
};

const isFileOf = (name: string, stepId: string, { type = '', content }: StepItem) => {
  const boxId = content?.kind === 'document' && content.boxid;
  return isMediaOf(name, stepId, type) || isPackageOf(name, stepId) || (!!boxId && isCopyOf(name, boxId));
};

function* removeLeftovers(steps: [string, StepItem][]): Saga {
  for (const [id, { type = '' }] of steps) yield* removeStepMedia(id, type);
  const stored = yield* select(storedStemsSelector);
  for (const directory of DOWNLOAD_DIRECTORIES) {
    if (!(yield* call(files.exists, directory))) continue;
    for (const name of yield* call(files.list, directory)) {
      const isLeftover = !stored.has(stemOf(name)) && steps.some(([id, step]) => isFileOf(name, id, step));
      if (isLeftover) yield* call(files.remove, `${directory}/${name}`);
    }
  }
}

const interruptedStepsSelector = ({ steps }: RootState) =>
  Object.entries(steps.items).flatMap(([id, step]): [string, StepItem][] =>
    step?.downloadState === 'in_progress' ? [[id, step]] : [],
  );

/**
 * Removes the files of downloads that ended with the app, then their marks, without which the files could not be
 * found again.
 */
export function* resetInterruptedDownloads(): Saga {
  // Android can remount the app while its downloads go on.
  if (isDownloading()) return;
  const steps = yield* select(interruptedStepsSelector);
  if (steps.length > 0) {
    yield* withFailureWarning(
      'The files of interrupted downloads could not be removed',
      removeLeftovers(steps),
    );
  }
  yield* put(resetProgressStepsOffline());
}
