import { Image, type ImageLoadEvent } from 'react-native';

export type Size = { width: number; height: number };

/** Reads an image's size in pixels once it has loaded. Devices may have decoded a large one at fewer. */
export function measureLoadedImage(
  { nativeEvent: { source } }: ImageLoadEvent,
  uri: string,
  onMeasured: (size: Size) => void,
) {
  if (source) return onMeasured(source);
  // The browser's event has no source.
  Image.getSize(
    uri,
    (width, height) => onMeasured({ width, height }),
    () => {},
  );
}
