import {
  Image,
  type ImageResizeMode,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

import { colors } from '#/core/colors';
import { useImageSource } from '#/kit/images/useImageSource';

interface ImageOverlayProps {
  source?: ImageSourcePropType;
  resizeMode?: ImageResizeMode;
  blurRadius?: number;
  overlayColor?: string;
  overlayAlpha?: number;
  containerStyle?: StyleProp<ViewStyle>;
}

/** An image under a translucent layer of colour. */
export function ImageOverlay({
  source,
  resizeMode = 'cover',
  blurRadius,
  overlayColor = colors.black,
  overlayAlpha = 0.5,
  containerStyle,
}: ImageOverlayProps) {
  const imageProps = useImageSource(source);
  return (
    <View style={[styles.container, containerStyle]}>
      {source ? (
        <Image {...imageProps} resizeMode={resizeMode} blurRadius={blurRadius} style={styles.image} />
      ) : null}
      <View style={[StyleSheet.absoluteFill, { backgroundColor: overlayColor, opacity: overlayAlpha }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  container: { overflow: 'hidden' },
  image: { width: '100%', height: '100%' },
});
