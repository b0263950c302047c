import { Asset } from 'expo-asset';
import { loadAsync } from 'expo-font';

import { files } from '#/platform/files';

/** Downloads a face and registers it under its name. Rejects when the face cannot be used. */
export async function loadFace(name: string, source: string | number): Promise<void> {
  try {
    await loadAsync(name, source);
  } catch (error) {
    if (typeof source === 'string') await forgetDownload(source);
    throw error;
  }
}

/** An error page or half a file that was saved in the font's place would be taken for it at every start. */
async function forgetDownload(uri: string) {
  const asset = Asset.fromURI(uri);
  if (!asset.localUri) return;
  asset.downloaded = false;
  await files.remove(asset.localUri);
}
