import { fileUtils } from '#/core/media/fileUtils';
import type { RootState } from '#/core/store/state';
import { files } from '#/platform/files';

/** Whether a file is the media cache's own copy of a remote picture, and not just any file. */
export function isCachedCopy({ images }: RootState['media'], remoteUri = '', fileUri = ''): boolean {
  if (!fileUtils.imageWasCached(remoteUri, fileUri)) return false;
  const reference = fileUtils.stripQueryString(remoteUri);
  return Object.values(images).some(
    copies => copies?.[reference] && fileUri === files.documentDirectory + copies[reference],
  );
}
