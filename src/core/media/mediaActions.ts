import { createAction } from '@reduxjs/toolkit';

import type { MediaKind } from '#/core/media/fileUtils';

/** `fileName` is the base name of the copy, without its extension. */
export type MediaFileRequest = { remoteUri: string; fileName: string };

/** `reference` is the remote URL after `stripQueryString`; `uri` is the relative path of the cached copy. */
export type CachedMediaFile = { reference: string; uri: string };

type ByReference = Readonly<Partial<Record<string, string>>>;

export const storeFile = createAction(
  'STORE_FILE',
  (type: MediaKind, screen: string, remoteUri: string, systemUri: string) => ({
    payload: { type, screen, remoteUri, systemUri },
  }),
);

export const storeFiles = createAction(
  'STORE_FILES',
  (type: MediaKind, screen: string, files: readonly CachedMediaFile[]) => ({
    payload: { type, screen, files },
  }),
);

export const downloadFiles = createAction(
  'DOWNLOAD_FILES',
  (type: MediaKind, screen: string, files: readonly MediaFileRequest[]) => ({
    payload: { type, screen, files },
  }),
);

/** Removes the records only; delete the files first. */
export const removeFilesByList = createAction(
  'REMOVE_FILES_BY_LIST',
  (screen: string, imgFiles: ByReference, videoFiles: ByReference) => ({
    payload: { screen, imgFiles, videoFiles },
  }),
);

/** Removes the records only; delete the files first. */
export const removeFilesByScreen = createAction('REMOVE_FILES_BY_SCREEN', (screen: string) => ({
  payload: { screen },
}));
