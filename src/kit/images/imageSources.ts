import type { ImageSourcePropType, ImageURISource } from 'react-native';

type Source = ImageSourcePropType | null | undefined;

/** A packaged picture has no address. */
export const isAddressed = (source: Source): source is ImageURISource =>
  typeof source === 'object' && source !== null && !Array.isArray(source);

export const hasPicture = (source: Source): source is ImageSourcePropType =>
  Boolean(source && (!isAddressed(source) || source.uri));

export const addressedSource = (source: Source): Source =>
  isAddressed(source) && source.uri ? source : undefined;
