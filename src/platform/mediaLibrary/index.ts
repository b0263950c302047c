import { Asset } from 'expo-media-library';
import { saveToLibraryAsync } from 'expo-media-library/legacy';

import type { MediaLibrary } from './types';

export const mediaLibrary: MediaLibrary = {
  async save(uri) {
    // Android: the new API rejects Office documents, and the legacy one file types that the system doesn't know.
    await Asset.create(uri).catch(() => saveToLibraryAsync(uri));
  },
};
