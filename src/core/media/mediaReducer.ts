import { createReducer } from '@reduxjs/toolkit';

import type { MediaKind } from '#/core/media/fileUtils';
import { removeFilesByList, removeFilesByScreen, storeFile, storeFiles } from '#/core/media/mediaActions';

/** One screen's cached files: remote reference to path relative to the document directory. */
export type ScreenFiles = Partial<Record<string, string>>;
export type MediaState = Record<MediaKind, Partial<Record<string, ScreenFiles>>>;

const initialState: MediaState = { images: {}, videos: {} };

const addFiles = (state: MediaState, kind: MediaKind, screen: string, added: ScreenFiles) => {
  if (kind in state) state[kind][screen] = { ...state[kind][screen], ...added };
};

const without = (files: ScreenFiles = {}, removed: ScreenFiles): ScreenFiles =>
  Object.fromEntries(Object.entries(files).filter(([reference]) => !removed[reference]));

export const mediaReducer = createReducer(initialState, builder => {
  builder
    .addCase(storeFile, (state, { payload: { type, screen, remoteUri, systemUri } }) => {
      addFiles(state, type, screen, { [remoteUri]: systemUri });
    })
    .addCase(storeFiles, (state, { payload: { type, screen, files } }) => {
      addFiles(state, type, screen, Object.fromEntries(files.map(({ reference, uri }) => [reference, uri])));
    })
    .addCase(removeFilesByList, (state, { payload: { screen, imgFiles, videoFiles } }) => {
      state.images[screen] = without(state.images[screen], imgFiles);
      state.videos[screen] = without(state.videos[screen], videoFiles);
    })
    .addCase(removeFilesByScreen, (state, { payload: { screen } }) => {
      state.images[screen] = {};
      state.videos[screen] = {};
    });
});
