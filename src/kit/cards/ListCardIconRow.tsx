import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedText } from '#/kit/text/ThemedText';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import type { IconRow } from './ListCard.types';

export const ROW_ICON_SIZE = device.isTablet ? 26 : 16;

export function ListCardIconRow({ iconName, text }: IconRow) {
  return (
    <View style={styles.row}>
      <Icon name={iconName} size={ROW_ICON_SIZE} color={colors.baliHaiGrey} />
      <ThemedText size="s" color={colors.baliHaiGrey} useDefaultLineHeight style={styles.text}>
        {text}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2 },
  text: { flex: 1 },
});
