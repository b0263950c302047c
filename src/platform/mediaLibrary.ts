import type { MediaLibrary } from './mediaLibrary.types';

export const mediaLibrary: MediaLibrary = {
  async save(uri) {
    const { Asset } = await import('expo-media-library');
    await Asset.create(uri);
  },
};
