/*
 * Passes the root state's media slice to the formatters. One returns the stored relative path or
 * undefined, the other the cached file's URI or the given url.
 */
import type { MediaKind } from '#/core/media/fileUtils';
import { fileUriFormatter, systemRelativePathFormatter } from '#/core/media/mediaUriFormatters';
import type { RootState } from '#/core/store/state';

export const systemRelativePathSelector = (
  state: RootState,
  kind: MediaKind,
  screen: string,
  reference: string,
) => systemRelativePathFormatter(state.media, kind, screen, reference);

export const fileUriSelector = (state: RootState, kind: MediaKind, screen: string, url: string) =>
  fileUriFormatter(state.media, kind, screen, url);
