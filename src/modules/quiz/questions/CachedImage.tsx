import { Image, type ImageProps } from 'react-native';

import { TYPE_IMAGE } from '#/core/media/fileUtils';
import { fileUriSelector } from '#/core/media/mediaSelectors';
import { useAppSelector } from '#/core/store/hooks';
import { useImageSource } from '#/kit/images/useImageSource';

interface CachedImageProps extends Omit<ImageProps, 'source'> {
  uri: string;
  /** The screen that the media cache saved the image for. */
  screen: string;
}

/** Shows the downloaded copy of an image if there is one. */
export function CachedImage({ uri, screen, ...props }: CachedImageProps) {
  const resolved = useAppSelector(state => fileUriSelector(state, TYPE_IMAGE, screen, uri));
  const image = useImageSource({ uri: resolved });
  return resolved ? <Image {...props} {...image} /> : null;
}
