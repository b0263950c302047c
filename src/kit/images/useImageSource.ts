import { useState } from 'react';
import type { ImageSourcePropType } from 'react-native';
import { useStore } from 'react-redux';

import type { RootState } from '#/core/store/state';

import { hasPicture, hasUri } from './imageSources';
import { isCachedCopy } from './isCachedCopy';
import { useDisplayUri } from './useDisplayUri';

/**
 * The source to render. When a displayed image's URL changes to its cached copy, keeps the current source to
 * avoid flicker.
 */
export function useImageSource(source?: ImageSourcePropType | null): ImageSourcePropType | undefined {
  const store = useStore<RootState>();
  const uri = hasUri(source) ? source.uri : undefined;
  const [shownUri, setShownUri] = useState(uri);
  if (uri !== shownUri && !isCachedCopy(store.getState().media, shownUri, uri)) setShownUri(uri);

  const displayUri = useDisplayUri(shownUri);
  if (!hasPicture(source)) return undefined;
  return hasUri(source) ? { ...source, uri: displayUri } : source;
}
