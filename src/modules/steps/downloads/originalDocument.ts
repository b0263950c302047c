import { getMediaType } from '#/core/content/mediaTypes';
import { type downloadOriginalDocument, storeOriginalFileUri } from '#/core/documents/documentActions';
import { originalFileSelector } from '#/core/documents/documentSelectors';
import { i18n } from '#/core/i18n/i18n';
import { getFileExtensionFromUri } from '#/core/media/fileUtils';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { BoxFileService } from '#/core/services/BoxFileService';
import { permissions } from '#/core/services/Permissions';
import { ToastService } from '#/core/services/ToastService';
import { call, cancelled, put, type Saga, select } from '#/core/store/effects';
import { withFailureToast } from '#/core/store/failures';
import { type Id, setDocumentDownloadState } from '#/modules/learning';
import { device } from '#/platform/device';
import { fileViewer } from '#/platform/fileViewer';
import { mediaLibrary } from '#/platform/mediaLibrary';

import { storeDocumentFile } from './documents';

const ANDROID_10 = 29;

function* fetchOriginal(boxId: Id, stepId: Id): Saga {
  yield* put(setDocumentDownloadState(stepId, true));
  try {
    const info = yield* call(BoxFileService.getFileInfo, boxId);
    const path = yield* call(storeDocumentFile, boxId, info?.authenticated_download_url, info?.extension);
    if (path) yield* put(storeOriginalFileUri(boxId, path));
  } finally {
    // Only a sign-out cancels this, and the step is gone by then.
    if (!(yield* cancelled())) yield* put(setDocumentDownloadState(stepId, false));
  }
}

async function open(uri: string) {
  if (device.system === 'ios') await fileViewer.share(uri);
  else await fileViewer.open(uri, getMediaType(getFileExtensionFromUri(uri)) ?? '*/*');
}

async function save(uri: string) {
  if (!(await permissions.requestImageLibraryPermission())) throw new Error('The permission was refused');
  await mediaLibrary.save(uri);
  ToastService.showSuccess(i18n.t('downloaded_document'));
}

function* provideOriginal(boxId: Id, stepId: Id): Saga {
  const isStepOnTop = rememberRoute();
  if (!(yield* select(originalFileSelector, boxId))) yield* call(fetchOriginal, boxId, stepId);
  const uri = yield* select(originalFileSelector, boxId);
  if (!uri) throw new Error('The original was not stored');
  if ((device.apiLevel ?? ANDROID_10) < ANDROID_10) yield* call(save, uri);
  else if (isStepOnTop()) yield* call(open, uri);
}

export const downloadOriginalDocumentSaga = ({ payload }: ReturnType<typeof downloadOriginalDocument>) =>
  withFailureToast('Failed to download the document', provideOriginal(payload.boxId, payload.stepId));
