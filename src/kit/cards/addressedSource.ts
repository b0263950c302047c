import type { ImageSourcePropType } from 'react-native';

type Source = ImageSourcePropType | null | undefined;

/** The source if it has an address; a packaged picture has none. */
export const addressedSource = (source: Source): Source =>
  typeof source === 'object' && source && 'uri' in source && source.uri ? source : undefined;
