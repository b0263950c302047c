import type { ImageSourcePropType, ImageURISource } from 'react-native';

type Source = ImageSourcePropType | null | undefined;

/** Bundled images have no URI. */
export const hasUri = (source: Source): source is ImageURISource =>
  typeof source === 'object' && source !== null && !Array.isArray(source);

export const hasPicture = (source: Source): source is ImageSourcePropType =>
  Boolean(source && (!hasUri(source) || source.uri));

export const addressedSource = (source: Source): Source =>
  hasUri(source) && source.uri ? source : undefined;
