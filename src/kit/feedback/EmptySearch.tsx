/*
 * Shows the empty search illustration with a centred caption below it.
 */
import { Image, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { illustrations } from '#/images/images';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

/**
 * Height divided by width, about 0.64. The default width of 150 gives a height of about 96, so
 * callers choose only the width.
 */
const RATIO = 433 / 677;

export const EmptySearch = ({ text, width = 150 }: { text: string; width?: number }) => (
  <View style={styles.container}>
    <Image
      source={illustrations['empty-search']}
      resizeMode="contain"
      style={{ width, height: width * RATIO }}
    />
    <ThemedText align="center" color={colors.ravenGrey}>
      {text}
    </ThemedText>
  </View>
);

const styles = StyleSheet.create({
  container: { alignItems: 'center', gap: metrics.GRIDx3, padding: metrics.GRIDx6 },
});
