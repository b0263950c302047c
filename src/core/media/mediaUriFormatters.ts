import { FILE_SYSTEM_PATH, isRelativePath, type MediaKind, stripQueryString } from '#/core/media/fileUtils';
import type { MediaState, ScreenFiles } from '#/core/media/mediaReducer';

type Address = string | null | undefined;

/** The form for memoised selectors: with the screen's files as an input, they follow each new copy. */
export const systemRelativePathByScreenFormatter = (files: ScreenFiles | undefined, reference: string) => {
  const path = files?.[reference];
  return isRelativePath(path) ? path : undefined;
};

/** The address of the cached copy; without one, the address as it came. */
export const fileUriByScreenFormatter = <Uri extends Address>(
  files: ScreenFiles | undefined,
  address: Uri,
) => {
  const path = systemRelativePathByScreenFormatter(files, stripQueryString(address));
  return path === undefined ? address : FILE_SYSTEM_PATH + path;
};

export const systemRelativePathFormatter = (
  media: MediaState,
  kind: MediaKind,
  screen: string,
  reference: string,
) => systemRelativePathByScreenFormatter(media[kind][screen], reference);

export const fileUriFormatter = <Uri extends Address>(
  media: MediaState,
  kind: MediaKind,
  screen: string,
  address: Uri,
) => fileUriByScreenFormatter(media[kind][screen], address);
