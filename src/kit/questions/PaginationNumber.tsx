/*
 * Shows the place in a series as centred grey text in a band of fixed height, which Android screen
 * readers announce politely when it changes.
 */
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

const PAGINATION_HEIGHT = metrics.GRIDx9;

/**
 * `index` counts from zero: index 1 of a total of 4 reads "2/4".
 */
export const PaginationNumber = ({ index, total }: { index: number; total: number }) => (
  <View style={styles.band}>
    <ThemedText
      accessibilityLiveRegion="polite"
      color={colors.ravenGrey}
      align="center"
    >{`${index + 1}/${total}`}</ThemedText>
  </View>
);

const styles = StyleSheet.create({ band: { height: PAGINATION_HEIGHT, justifyContent: 'center' } });
