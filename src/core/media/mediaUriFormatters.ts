import { FILE_SYSTEM_PATH, isRelativePath, type MediaKind, stripQueryString } from '#/core/media/fileUtils';
import type { MediaState, ScreenFiles } from '#/core/media/mediaReducer';

type MaybeUrl = string | null | undefined;

/** For memoised selectors: taking the screen's files as input makes them update with each new file. */
const systemRelativePathByScreenFormatter = (files: ScreenFiles | undefined, reference: string) => {
  const path = files && Object.hasOwn(files, reference) ? files[reference] : undefined;
  return isRelativePath(path) ? path : undefined;
};

/** The cached file's URI, falling back to the remote URL. */
export const fileUriByScreenFormatter = <Uri extends MaybeUrl>(files: ScreenFiles | undefined, url: Uri) => {
  const path = systemRelativePathByScreenFormatter(files, stripQueryString(url));
  return path === undefined ? url : FILE_SYSTEM_PATH + path;
};

export const systemRelativePathFormatter = (
  media: MediaState,
  kind: MediaKind,
  screen: string,
  reference: string,
) => systemRelativePathByScreenFormatter(media[kind][screen], reference);

export const fileUriFormatter = <Uri extends MaybeUrl>(
  media: MediaState,
  kind: MediaKind,
  screen: string,
  url: Uri,
) => fileUriByScreenFormatter(media[kind][screen], url);
