import { memo } from 'react';
import {
  type DimensionValue,
  Image,
  type ImageProps,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  View,
} from 'react-native';

import { colors } from '#/core/colors';
import { Icon, type IconName } from '#/kit/theme/Icon';

import { hasPicture } from './imageSources';
import { useImageLoading } from './useImageSource';

interface Shape {
  width?: DimensionValue;
  height?: DimensionValue;
  borderRadius?: number;
  /** Applies only to square images. */
  rounded?: boolean;
  ratio?: number;
  realWidth?: number;
  realHeight?: number;
}

interface ImageWithPlaceholderProps extends Shape, Omit<ImageProps, keyof Shape | 'source' | 'style'> {
  source?: ImageSourcePropType | null;
  placeholderIconName?: IconName;
  placeholderIconSize?: number;
  placeholderBackgroundColor?: string;
  style?: StyleProp<ImageStyle>;
}

function getShapeStyle({
  width,
  height,
  borderRadius,
  rounded,
  ratio,
  realWidth,
  realHeight,
}: Shape): ImageStyle {
  const isCircle = rounded && typeof width === 'number' && width === height;
  return {
    width,
    height,
    aspectRatio: realWidth && realHeight ? realWidth / realHeight : ratio,
    borderRadius: isCircle ? width / 2 : borderRadius,
  };
}

export const ImageWithPlaceholder = memo(function ImageWithPlaceholder({
  source,
  width,
  height,
  borderRadius,
  rounded,
  ratio,
  realWidth,
  realHeight,
  placeholderIconName,
  placeholderIconSize = typeof width === 'number' ? width / 2 : undefined,
  placeholderBackgroundColor = colors.heatherGrey,
  style,
  ...props
}: ImageWithPlaceholderProps) {
  const { sourceProps, hasFailed } = useImageLoading(source, { onError: props.onError });
  const shape = getShapeStyle({ width, height, borderRadius, rounded, ratio, realWidth, realHeight });

  if (placeholderIconName && (hasFailed || !hasPicture(source))) {
    return (
      <View style={[styles.placeholder, { backgroundColor: placeholderBackgroundColor }, shape, style]}>
        <Icon name={placeholderIconName} size={placeholderIconSize} color="#fff" />
      </View>
    );
  }
  return <Image {...props} {...sourceProps} style={[shape, style]} />;
});

const styles = StyleSheet.create({
  placeholder: { alignItems: 'center', justifyContent: 'center' },
});
