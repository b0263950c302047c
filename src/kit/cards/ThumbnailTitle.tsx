import { memo } from 'react';
import { type ImageSourcePropType, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { addressedSource } from '#/kit/images/imageSources';
import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';
import { HeadingText } from '#/kit/text/HeadingText';
import type { IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

interface ThumbnailTitleProps {
  title: string;
  subtitle: string;
  imageSource?: ImageSourcePropType;
  /** Shown instead of the image. */
  iconName?: IconName;
  /** 0 means no limit. */
  titleNumberOfLines?: number;
  /** The title is the heading of its screen. */
  isHeading?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

export const THUMBNAIL_SIDE = device.isTablet ? 120 : 60;

export const ThumbnailTitle = memo(function ThumbnailTitle({
  title,
  subtitle,
  imageSource,
  iconName = 'school',
  titleNumberOfLines = 2,
  isHeading = false,
  containerStyle,
}: ThumbnailTitleProps) {
  return (
    <View style={[styles.row, containerStyle]}>
      <ImageWithPlaceholder
        source={addressedSource(imageSource)}
        placeholderIconName={iconName}
        width={THUMBNAIL_SIDE}
        height={THUMBNAIL_SIDE}
        borderRadius={metrics.BORDER_RADIUS}
      />
      <View style={styles.texts}>
        <HeadingText
          type="title3"
          {...(isHeading && { role: 'heading', 'aria-level': 1 })}
          numberOfLines={titleNumberOfLines}
        >
          {title}
        </HeadingText>
        <HeadingText type="subtitle" numberOfLines={2} style={styles.subtitle}>
          {subtitle}
        </HeadingText>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  texts: { flex: 1, paddingStart: metrics.GRIDx3 },
  subtitle: { marginTop: 0.7 * metrics.GRIDx1 },
});
