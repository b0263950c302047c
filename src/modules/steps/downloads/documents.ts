import { RefusedRequest } from '#/core/api/ApiClient';
import { removeDocument, storeDocument } from '#/core/documents/documentActions';
import {
  DOCUMENT_DIRECTORY_PATH,
  documentSelector,
  RELATIVE_DOCUMENT_DIRECTORY_PATH,
} from '#/core/documents/documentSelectors';
import { FILE_SYSTEM_PATH, nameCopy } from '#/core/media/fileUtils';
import { BoxFileService, type OfflineFileChoice } from '#/core/services/BoxFileService';
import { permissions } from '#/core/services/Permissions';
import { rememberSession } from '#/core/session/AuthSession';
import { call, put, type Saga, select } from '#/core/store/effects';
import type { Id, StepContentResponse } from '#/modules/learning';
import { files } from '#/platform/files';

/** Returns the path relative to the document directory, or undefined if the download failed. */
export async function storeDocumentFile(documentId: Id, url?: string, extension?: string) {
  if (!url || !extension) return undefined;
  const isSameSession = rememberSession();
  const name = encodeURIComponent(nameCopy(documentId, extension));
  const path = `${RELATIVE_DOCUMENT_DIRECTORY_PATH}/${name}`;
  await files.makeDirectory(DOCUMENT_DIRECTORY_PATH);
  if (!(await BoxFileService.downloadBoxFile(url, FILE_SYSTEM_PATH + path))) return undefined;
  if (isSameSession()) return path;
  await files.remove(FILE_SYSTEM_PATH + path);
  return undefined;
}

function* removeEarlierDownload(documentId: Id): Saga {
  const earlier = yield* select(documentSelector, documentId);
  if (!earlier) return;
  for (const path of new Set([earlier.fileUri, earlier.originalFileUri])) {
    if (path) yield* call(files.remove, FILE_SYSTEM_PATH + path);
  }
  yield* put(removeDocument(documentId));
}

function* downloadAndStoreDocumentForOfflineView(
  documentId: Id,
  { fileType, fileUrl, fileExtension, originalFileUrl, originalFileExtension }: OfflineFileChoice,
  allowDownload: boolean,
): Saga<string | undefined> {
  const path = yield* call(storeDocumentFile, documentId, fileUrl, fileExtension);
  if (!path) return undefined;

  let originalPath: string | undefined;
  if (allowDownload) {
    const isOriginal = originalFileUrl === fileUrl && originalFileExtension === fileExtension;
    originalPath = isOriginal
      ? path
      : yield* call(storeDocumentFile, documentId, originalFileUrl, originalFileExtension);
  }
  yield* removeEarlierDownload(documentId);
  yield* put(storeDocument(documentId, fileType, path, originalPath));
  return path;
}

export function* downloadDocument({ boxid, allowdownload }: StepContentResponse): Saga {
  // An embedded document has no file.
  if (!boxid) return;
  if (!/^\d+$/.test(boxid)) throw new Error('The document belongs to the former viewer service');
  const info = yield* call(BoxFileService.getFileInfo, boxid);
  const choice = info && BoxFileService.getOfflineFileToDownload(info);
  if (!choice) throw new Error('The document has no file for offline use');
  // Android's dialog puts the app in the background, so any other error would repeat the download and ask again.
  if (!(yield* call(permissions.requestWriteStorage)))
    throw new RefusedRequest('No permission to store files');
  const path = yield* downloadAndStoreDocumentForOfflineView(boxid, choice, Boolean(allowdownload));
  if (!path) throw new Error('The document was not stored');
}
