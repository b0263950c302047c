import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedText } from '#/kit/text/ThemedText';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

import type { InfosRow } from './ListCard.types';
import { ROW_ICON_SIZE } from './ListCardIconRow';

export function ListCardInfosRow({ infos }: InfosRow) {
  return (
    <View style={styles.row}>
      {infos.map(({ iconName, text, label }, position) => (
        <View
          key={position}
          // Devices would drop the label of a view that only arranges its children.
          collapsable={false}
          role={label ? 'img' : undefined}
          aria-label={label}
          style={styles.info}
        >
          <Icon name={iconName} size={ROW_ICON_SIZE} color={colors.baliHaiGrey} />
          <ThemedText size="s" color={colors.baliHaiGrey} numberOfLines={1} style={styles.text}>
            {text}
          </ThemedText>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', justifyContent: 'space-around', gap: metrics.GRIDx1 },
  info: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: metrics.GRIDx1 },
  text: { flexShrink: 1 },
});
