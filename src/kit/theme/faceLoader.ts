import { Asset } from 'expo-asset';
import { loadAsync } from 'expo-font';

import { files } from '#/platform/files';

/** Downloads a font face and registers it by name. Rejects if it can't be loaded. */
export async function loadFace(name: string, source: string | number): Promise<void> {
  try {
    await loadAsync(name, source);
  } catch (error) {
    if (typeof source === 'string') await forgetDownload(source);
    throw error;
  }
}

/** Delete a bad download, or it would be reused at every launch. */
async function forgetDownload(uri: string) {
  const asset = Asset.fromURI(uri);
  if (!asset.localUri) return;
  asset.downloaded = false;
  await files.remove(asset.localUri);
}
