import type { ComponentProps, ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';

interface PlaceholderImageProps extends Omit<ComponentProps<typeof ImageWithPlaceholder>, 'style'> {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** An image or its fallback icon, with children on top. */
export function PlaceholderImage({ style, children, ...image }: PlaceholderImageProps) {
  return (
    <View style={style}>
      <ImageWithPlaceholder {...image} />
      <View style={StyleSheet.absoluteFill}>{children}</View>
    </View>
  );
}
