import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { ScrollView } from '#/kit/lists/ScrollView';
import { metrics } from '#/kit/theme/metrics';
import { useBottomInset } from '#/kit/theme/useBottomInset';

import { columnStyle } from '../layout';

/** The page around a single message. */
export function MessagePage({ children }: { children: ReactNode }) {
  const paddingBottom = useBottomInset();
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
