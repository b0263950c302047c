import { createAction } from '@reduxjs/toolkit';

import type { DocumentType } from '#/core/content/fileTypes';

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

/** Forgets a document; its files have to be deleted before. */
export const removeDocument = createAction('REMOVE_DOCUMENT', (boxId: number | string) => ({
  payload: { boxId },
}));

/** Forgets all documents; their files have to be deleted before. */
export const removeAllDocuments = createAction('REMOVE_ALL_DOCUMENTS', () => ({ payload: {} }));

export const downloadOriginalDocument = createAction(
  'DOWNLOAD_ORIGINAL_DOCUMENT',
  (boxId: number | string, stepId: number | string) => ({ payload: { boxId, stepId } }),
);
