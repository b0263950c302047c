import { Asset } from 'expo-media-library';

import type { MediaLibrary } from './types';

export const mediaLibrary: MediaLibrary = {
  async save(uri) {
    await Asset.create(uri);
  },
};
