import { Image, type ImageProps, StyleSheet } from 'react-native';

import { device } from '#/platform/device';

import { MAX_ZOOM } from './ZoomView';

/** An image inside a `ZoomView`. It fills its parent, and stays sharp when it is enlarged. */
export const ZoomImage = (props: Omit<ImageProps, 'style' | 'resizeMethod'>) => (
  <Image {...props} resizeMethod="resize" style={styles.image} />
);

const styles = StyleSheet.create({
  // Devices decode an image for the size of its layout (Android only with "resize"), so this one is laid out at its
  // zoomed size. Browsers don't, and would blur the edges of a scaled image.
  image:
    device.system === 'web'
      ? StyleSheet.absoluteFill
      : {
          position: 'absolute',
          inset: `${-50 * (MAX_ZOOM - 1)}%`,
          transform: [{ scale: 1 / MAX_ZOOM }],
        },
});
