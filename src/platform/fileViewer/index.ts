import { Share } from 'react-native';
import BlobUtil from 'react-native-blob-util';

import type { FileViewer } from './types';

const isMissingApp = (error: unknown) => error instanceof Error && 'code' in error && error.code === 'ENOAPP';

export const fileViewer: FileViewer = {
  async share(url) {
    // A message would be saved as a second file.
    await Share.share({ url });
  },
  async open(uri, mediaType) {
    try {
      await BlobUtil.android.actionViewIntent(decodeURI(uri.replace(/^file:\/\//, '')), mediaType);
    } catch (error) {
      if (!isMissingApp(error)) throw error;
    }
  },
};
