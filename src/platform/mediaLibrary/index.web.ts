import { files } from '#/platform/files';
import type { MediaLibrary } from './types';

export const mediaLibrary: MediaLibrary = {
  async save(uri) {
    const link = document.createElement('a');
    link.href = await files.displayUri(uri);
    link.download = uri.slice(uri.lastIndexOf('/') + 1);
    link.click();
  },
};
