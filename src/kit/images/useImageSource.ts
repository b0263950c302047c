import { useCallback, useState } from 'react';
import type { ImageErrorEvent, ImageProps, ImageSourcePropType } from 'react-native';
import { useStore } from 'react-redux';

import type { RootState } from '#/core/store/state';

import { hasPicture, hasUri } from './imageSources';
import { isCachedCopy } from './isCachedCopy';
import { useDisplayUri } from './useDisplayUri';

/**
 * The `source` and `onError` props for an image. When the URL changes to the cached copy of the same image,
 * the remote one stays to avoid a flicker, unless it failed to load.
 */
export function useImageSource(
  source?: ImageSourcePropType | null,
  onError?: ImageProps['onError'],
): Pick<ImageProps, 'source' | 'onError'> {
  const store = useStore<RootState>();
  const uri = (hasUri(source) && source.uri) || undefined;
  const [shownUri, setShownUri] = useState(uri);
  const [failedUri, setFailedUri] = useState<string>();
  if (uri !== shownUri && (shownUri === failedUri || !isCachedCopy(store.getState().media, shownUri, uri))) {
    setShownUri(uri);
  }

  // Memoised because the browser's Image reloads whenever this handler changes.
  const handleError = useCallback(
    (event: ImageErrorEvent) => {
      setFailedUri(shownUri);
      onError?.(event);
    },
    [shownUri, onError],
  );

  const displayUri = useDisplayUri(shownUri);
  if (!hasPicture(source)) return {};
  return { source: hasUri(source) ? { ...source, uri: displayUri } : source, onError: handleError };
}
