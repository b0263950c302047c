import { getMediaType } from '#/core/content/mediaTypes';
import { type downloadOriginalDocument, storeOriginalFileUri } from '#/core/documents/documentActions';
import { originalFileSelector } from '#/core/documents/documentSelectors';
import { i18n } from '#/core/i18n/i18n';
import { getFileExtensionFromUri } from '#/core/media/fileUtils';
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

async function handOver(uri: string) {
  if (device.system === 'ios') return fileViewer.share(uri);
  if ((device.apiLevel ?? ANDROID_10) >= ANDROID_10) {
    return fileViewer.open(uri, getMediaType(getFileExtensionFromUri(uri)) ?? '*/*');
  }
  if (!(await permissions.requestImageLibraryPermission())) throw new Error('The permission was refused');
  await mediaLibrary.save(uri);
  ToastService.showSuccess(i18n.t('downloaded_document'));
}

function* provideOriginal(boxId: Id, stepId: Id): Saga {
  if (!(yield* select(originalFileSelector, boxId))) yield* call(fetchOriginal, boxId, stepId);
  const uri = yield* select(originalFileSelector, boxId);
  if (!uri) throw new Error('The original was not stored');
  yield* call(handOver, uri);
}

export const downloadOriginalDocumentSaga = ({ payload }: ReturnType<typeof downloadOriginalDocument>) =>
  withFailureToast('Failed to download the document', provideOriginal(payload.boxId, payload.stepId));
