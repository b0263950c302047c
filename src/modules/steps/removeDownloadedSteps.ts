import { SCORM_DIRECTORY } from '#/core/content/scormUtils';
import { removeAllDocuments } from '#/core/documents/documentActions';
import { DOCUMENT_DIRECTORY_PATH } from '#/core/documents/documentSelectors';
import { getDirectoryPath, TYPE_IMAGE, TYPE_VIDEO } from '#/core/media/fileUtils';
import { removeFilesByScreen } from '#/core/media/mediaActions';
import { call, type Saga, put, select } from '#/core/store/effects';
import type { RootState } from '#/core/store/state';
import { resetModulesOffline, resetStepsOffline } from '#/modules/learning';
import { resetScormById } from '#/modules/scorm';
import { files } from '#/platform/files';

const DIRECTORIES = [
  getDirectoryPath(TYPE_IMAGE, 'step'),
  getDirectoryPath(TYPE_VIDEO, 'step'),
  DOCUMENT_DIRECTORY_PATH,
  SCORM_DIRECTORY,
];

type ScormItem = { offlineData?: object; offlineUIs?: readonly unknown[] };

const isSent = ({ offlineData = {}, offlineUIs = [] }: ScormItem) =>
  Object.keys(offlineData).length === 0 && offlineUIs.length === 0;

const sentScormStepsSelector = ({ scorm }: RootState) => {
  const { items = {} }: { items?: Record<string, ScormItem> } = scorm;
  return Object.keys(items).filter(stepId => items[stepId] && isSent(items[stepId]));
};

/**
 * Removes all downloaded steps and modules, and returns whether it succeeded. Unsent work is kept: answers,
 * queued actions and SCORM results.
 */
export function* removeDownloadedSteps(): Saga<boolean> {
  try {
    for (const directory of DIRECTORIES) yield* call(files.remove, directory);
    yield* put(removeFilesByScreen('step'));
    yield* put(removeAllDocuments());
    for (const stepId of yield* select(sentScormStepsSelector)) yield* put(resetScormById(stepId));
    yield* put(resetStepsOffline());
    yield* put(resetModulesOffline());
    return true;
  } catch (error) {
    console.warn('The downloaded steps could not be removed', error);
    return false;
  }
}
