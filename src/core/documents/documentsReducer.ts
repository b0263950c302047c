import { createReducer } from '@reduxjs/toolkit';

import type { DocumentType } from '#/core/content/fileTypes';
import {
  removeAllDocuments,
  removeDocument,
  storeDocument,
  storeOriginalFileUri,
} from '#/core/documents/documentActions';

/** Both paths are relative to the app's document directory. */
type DownloadedDocument = {
  fileType?: DocumentType;
  /** The copy that is shown offline. */
  fileUri?: string;
  originalFileUri?: string;
};

/** Keyed by the document service's file id. */
export type DocumentsState = Partial<Record<string, DownloadedDocument>>;

const initialState: DocumentsState = {};

export const documentsReducer = createReducer(initialState, builder => {
  builder
    .addCase(storeDocument, (state, { payload: { boxId, fileType, fileUri, originalFileUri } }) => {
      state[boxId] = {
        fileType,
        fileUri,
        originalFileUri: originalFileUri ?? state[boxId]?.originalFileUri,
      };
    })
    .addCase(storeOriginalFileUri, (state, { payload: { boxId, originalFileUri } }) => {
      state[boxId] = { ...state[boxId], originalFileUri };
    })
    .addCase(removeDocument, (state, { payload }) => {
      delete state[payload.boxId];
    })
    .addCase(removeAllDocuments, () => initialState);
});
