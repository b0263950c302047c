import type { DocumentsState } from '#/core/documents/documentsReducer';
import { FILE_SYSTEM_PATH } from '#/core/media/fileUtils';
import type { RootState } from '#/core/store/state';

export const RELATIVE_DOCUMENT_DIRECTORY_PATH = 'documents';
export const DOCUMENT_DIRECTORY_PATH = FILE_SYSTEM_PATH + RELATIVE_DOCUMENT_DIRECTORY_PATH;

const documentSubSelector = (documents: DocumentsState, boxId: number | string) => documents[boxId];

export const documentSelector = (state: RootState, boxId: number | string) =>
  documentSubSelector(state.documents, boxId);

/** The URI of the downloaded original, if any. */
export const originalFileSelector = (state: RootState, boxId: number | string) => {
  const uri = documentSelector(state, boxId)?.originalFileUri;
  return uri ? FILE_SYSTEM_PATH + uri : undefined;
};

/** What a document step shows offline. */
export const documentForStepFormatter = (documents: DocumentsState, boxId: number | string) => {
  const { fileType, fileUri } = documentSubSelector(documents, boxId) ?? {};
  return fileType && fileUri ? { type: fileType, file: FILE_SYSTEM_PATH + fileUri } : undefined;
};
