import { useCallback, useState } from 'react';
import type { ImageErrorEvent, ImageProps, ImageSourcePropType } from 'react-native';

import { stripQueryString } from '#/core/media/fileUtils';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector, useAppStore } from '#/core/store/hooks';

import { hasPicture, hasUri } from './imageSources';
import { isCachedCopy } from './isCachedCopy';
import { useDisplayUri } from './useDisplayUri';

type SourceProps = Pick<ImageProps, 'source' | 'onError'>;

interface Options {
  onError?: ImageProps['onError'];
  /** For URLs that are signed anew at each fetch, and differ only in that. */
  ignoresQuery?: boolean;
}

/**
 * The `source` and `onError` props for an image, and whether it failed to load. When the URL changes to the cached
 * copy of the same image, the remote one stays to avoid a flicker, unless it failed.
 */
export function useImageLoading(
  source?: ImageSourcePropType | null,
  { onError, ignoresQuery }: Options = {},
): { sourceProps: SourceProps; hasFailed: boolean } {
  const store = useAppStore();
  const uri = (hasUri(source) && source.uri) || undefined;
  const [shownUri, setShownUri] = useState(uri);
  const [failedUri, setFailedUri] = useState<string>();
  const isSameImage = () =>
    (ignoresQuery && stripQueryString(shownUri) === stripQueryString(uri)) ||
    isCachedCopy(store.getState().media, shownUri, uri);
  if (uri !== shownUri && (shownUri === failedUri || !isSameImage())) setShownUri(uri);

  // Memoised because the browser's Image reloads whenever this handler changes.
  const handleError = useCallback(
    (event: ImageErrorEvent) => {
      setFailedUri(shownUri);
      onError?.(event);
    },
    [shownUri, onError],
  );

  // Removes the source of an image that failed offline, so that it loads again when the connection returns.
  const hasFailed = shownUri !== undefined && shownUri === failedUri;
  const isWaiting = useAppSelector(state => hasFailed && !isConnectedSelector(state));
  const [wasWaiting, setWasWaiting] = useState(isWaiting);
  if (isWaiting !== wasWaiting) {
    setWasWaiting(isWaiting);
    if (!isWaiting) setFailedUri(undefined);
  }

  const displayUri = useDisplayUri(shownUri);
  if (!hasPicture(source) || isWaiting) return { sourceProps: {}, hasFailed };
  const shown = hasUri(source) ? { ...source, uri: displayUri } : source;
  return { sourceProps: { source: shown, onError: handleError }, hasFailed };
}

export const useImageSource = (...args: Parameters<typeof useImageLoading>) =>
  useImageLoading(...args).sourceProps;
