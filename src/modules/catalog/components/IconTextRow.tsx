import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedText } from '#/kit/text/ThemedText';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

const ICON_SIZE = device.isTablet ? 21 : 16;

export function IconTextRow({ iconName, text }: { iconName: IconName; text: ReactNode }) {
  if (!text) return null;
  return (
    <View style={styles.row}>
      <View style={styles.icon}>
        <Icon name={iconName} size={ICON_SIZE} color={colors.baliHaiGrey} />
      </View>
      <ThemedText useDefaultLineHeight style={styles.text}>
        {text}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2, flexShrink: 1 },
  icon: { width: 1.2 * ICON_SIZE, alignItems: 'center' },
  text: { flexShrink: 1 },
});
