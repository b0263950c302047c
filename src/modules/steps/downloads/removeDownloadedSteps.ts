import { SCORM_DIRECTORY } from '#/core/content/scormUtils';
import { removeAllDocuments } from '#/core/documents/documentActions';
import { DOCUMENT_DIRECTORY_PATH } from '#/core/documents/documentSelectors';
import { i18n } from '#/core/i18n/i18n';
import { getDirectoryPath, TYPE_IMAGE, TYPE_VIDEO } from '#/core/media/fileUtils';
import { removeFilesByScreen } from '#/core/media/mediaActions';
import { Analytics } from '#/core/services/Analytics';
import { ToastService } from '#/core/services/ToastService';
import { call, type Saga, put } from '#/core/store/effects';
import { withFlag } from '#/core/store/flags';
import { resetModulesOffline, resetStepsOffline } from '#/modules/learning';
import { resetScorm } from '#/modules/scorm';
import { files } from '#/platform/files';

import { STEP_FLAGS } from '../constants';

export const DOWNLOAD_DIRECTORIES = [
  getDirectoryPath(TYPE_IMAGE, 'step'),
  getDirectoryPath(TYPE_VIDEO, 'step'),
  DOCUMENT_DIRECTORY_PATH,
  SCORM_DIRECTORY,
];

/**
 * Removes all downloaded steps and modules, and returns whether it succeeded. Unsent work is kept: answers,
 * queued actions and SCORM results.
 */
export function* removeDownloadedSteps(): Saga<boolean> {
  try {
    for (const directory of DOWNLOAD_DIRECTORIES) yield* call(files.remove, directory);
    yield* put(removeFilesByScreen('step'));
    yield* put(removeAllDocuments());
    yield* put(resetScorm());
    yield* put(resetStepsOffline());
    yield* put(resetModulesOffline());
    return true;
  } catch (error) {
    console.warn('The downloaded steps could not be removed', error);
    return false;
  }
}

function* removeAndReport(): Saga {
  if (yield* removeDownloadedSteps()) ToastService.showSuccess(i18n.t('remove_downloaded_trainings_ok'));
  else ToastService.showError(i18n.t('something_went_wrong'));
  Analytics.logEvent('RemoveDownloadedSteps');
}

export const removeDownloadedStepsSaga = () => withFlag(STEP_FLAGS.removingDownloads, removeAndReport());
