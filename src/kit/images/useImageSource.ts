import { useState } from 'react';
import type { ImageSourcePropType } from 'react-native';
import { useStore } from 'react-redux';

import type { RootState } from '#/core/store/state';

import { hasPicture, isAddressed } from './imageSources';
import { isCachedCopy } from './isCachedCopy';
import { useDisplayUri } from './useDisplayUri';

/**
 * What an image element shows for a source. A picture that is on the screen already stays when its address
 * changes to the media cache's copy of it: loading the same picture again would only make it flicker.
 */
export function useImageSource(source?: ImageSourcePropType | null): ImageSourcePropType | undefined {
  const store = useStore<RootState>();
  const uri = isAddressed(source) ? source.uri : undefined;
  const [shownUri, setShownUri] = useState(uri);
  if (uri !== shownUri && !isCachedCopy(store.getState().media, shownUri, uri)) setShownUri(uri);

  const displayUri = useDisplayUri(shownUri);
  if (!hasPicture(source)) return undefined;
  return isAddressed(source) ? { ...source, uri: displayUri } : source;
}
