import { memo } from 'react';
import { type ImageSourcePropType, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';
import { ThemedText } from '#/kit/text/ThemedText';
import { fontsScales } from '#/kit/theme/fontsScales';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import { TextDivider } from './TextDivider';

export const ILLUSTRATION_SIZE = device.isTablet ? 150 : 100;
export const ILLUSTRATION_GAP = metrics.GRIDx8;

interface GreetingsHeaderProps {
  title: string;
  image?: ImageSourcePropType;
  subtitle?: string;
  /** 1 on a screen that has no other title. */
  headingLevel?: 1 | 2;
  subtitleContainerStyle?: StyleProp<ViewStyle>;
}

export const GreetingsHeader = memo(function GreetingsHeader({
  title,
  image,
  subtitle,
  headingLevel = 2,
  subtitleContainerStyle,
}: GreetingsHeaderProps) {
  return (
    <View style={styles.column}>
      {image ? (
        <ImageWithPlaceholder
          source={image}
          width={ILLUSTRATION_SIZE}
          height={ILLUSTRATION_SIZE}
          style={styles.image}
        />
      ) : null}
      <ThemedText
        role="heading"
        aria-level={headingLevel}
        weight="bold"
        size="xl"
        align="center"
        style={styles.title}
      >
        {title}
      </ThemedText>
      {subtitle ? (
        <View style={subtitleContainerStyle}>
          <TextDivider
            text={subtitle}
            color={colors.baliHaiGrey}
            borderColor={colors.heatherGrey}
            textStyle={fontsScales.m}
          />
        </View>
      ) : null}
    </View>
  );
});

const styles = StyleSheet.create({
  column: { alignSelf: 'stretch' },
  image: { alignSelf: 'center', marginBottom: ILLUSTRATION_GAP, borderRadius: metrics.BORDER_RADIUS },
  title: { marginBottom: metrics.GRIDx5 },
});
