import { createAction } from '@reduxjs/toolkit';

import type { DocumentType } from '#/core/content/fileTypes';
import { noPayload } from '#/core/store/noPayload';

export const storeDocument = createAction(
  'STORE_DOCUMENT',
  (boxId: number | string, fileType: DocumentType, fileUri: string, originalFileUri?: string) => ({
    payload: { boxId, fileType, fileUri, originalFileUri },
  }),
);

export const storeOriginalFileUri = createAction(
  'STORE_ORIGINAL_FILE_URI',
  (boxId: number | string, originalFileUri: string) => ({ payload: { boxId, originalFileUri } }),
);

/** Removes the record only; delete the files first. */
export const removeDocument = createAction('REMOVE_DOCUMENT', (boxId: number | string) => ({
  payload: { boxId },
}));

/** Removes the records only; delete the files first. */
export const removeAllDocuments = createAction('REMOVE_ALL_DOCUMENTS', noPayload);

export const downloadOriginalDocument = createAction(
  'DOWNLOAD_ORIGINAL_DOCUMENT',
  (boxId: number | string, stepId: number | string) => ({ payload: { boxId, stepId } }),
);
