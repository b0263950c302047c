import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';
import { getBottomSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';

import { columnStyle } from '../layout';

/** The page around a single message. */
export function MessagePage({ children }: { children: ReactNode }) {
  // Offline, the connection banner fills the bottom inset.
  const paddingBottom = useAppSelector(isConnectedSelector) ? getBottomSpace() : 0;
  return (
    <ScrollView style={styles.page} contentContainerStyle={{ paddingBottom }}>
      <View style={styles.column}>{children}</View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: colors.polarGrey },
  column: { ...columnStyle, gap: metrics.GRIDx3, padding: metrics.GRIDx2 },
});
