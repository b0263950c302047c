import { FILE_SYSTEM_PATH, imageWasCached, stripQueryString } from '#/core/media/fileUtils';
import type { RootState } from '#/core/store/state';

/** Whether a file is the media cache's copy of the given remote image. */
export function isCachedCopy({ images }: RootState['media'], remoteUri?: string, fileUri?: string): boolean {
  if (!imageWasCached(remoteUri, fileUri)) return false;
  const reference = stripQueryString(remoteUri);
  return Object.values(images).some(
    copies => copies?.[reference] && fileUri === FILE_SYSTEM_PATH + copies[reference],
  );
}
