import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { objectivesSelector, statisticsSelector } from '#/core/profile/profileSelectors';
import { useAppSelector } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { Card } from '#/kit/cards/Card';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { isCatalogActivatedSelector } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';
import { ThemedSurface } from '#/kit/theme/ThemedSurface';
import { useIsNarrow } from '#/kit/theme/useIsNarrow';

import { type Accomplishment, getAccomplishments } from '../accomplishments';

function CounterTile({ labelKey, count, open }: Accomplishment) {
  const isNarrow = useIsNarrow();
  return (
    <Touchable hitSlop={0} onPress={open} style={isNarrow ? styles.line : styles.tile}>
      <ThemedText size="l" weight="bold" align="center" numberOfLines={1} style={styles.count}>
        {count}
      </ThemedText>
      <ThemedText
        size="s"
        align={isNarrow ? 'left' : 'center'}
        style={[styles.label, !isNarrow && styles.tileLabel]}
      >
        {i18n.t(labelKey, { count })}
      </ThemedText>
      <ThemedSurface style={[styles.button, !isNarrow && styles.buttonBelow]}>
        <ThemedText size="s" weight="bold" color={colors.white} numberOfLines={1}>
          {i18n.t('view').toUpperCase()}
        </ThemedText>
      </ThemedSurface>
    </Touchable>
  );
}

export function ProfileAccomplishments() {
  const tiles = getAccomplishments(
    useAppSelector(statisticsSelector),
    useAppSelector(objectivesSelector),
    Boolean(useAppSelector(isCatalogActivatedSelector)),
  );
  const isNarrow = useIsNarrow();
  if (tiles.length === 0) return null;
  return (
    <Card title={i18n.t('my_accomplishments')} containerStyle={commonStyles.card}>
      <View style={isNarrow ? styles.lines : styles.row}>
        {tiles.map(tile => (
          <CounterTile key={tile.labelKey} {...tile} />
        ))}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  // Three tiles need nearly the card's whole width for long words.
  row: { flexDirection: 'row', gap: metrics.GRIDx2, paddingHorizontal: metrics.GRIDx1 },
  tile: { flex: 1, alignItems: 'center', gap: metrics.GRIDx1 },
  // Three columns would break words on the narrowest phones.
  lines: { paddingHorizontal: metrics.PAGE_PADDING },
  line: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2, minHeight: metrics.BUTTON_HEIGHT },
  count: { minWidth: metrics.GRIDx4 },
  // Grows, so that the buttons line up under labels of different lengths.
  label: { flexGrow: 1, flexShrink: 1 },
  // Wraps before it reaches its neighbour.
  tileLabel: { width: '100%', maxWidth: 20 * metrics.GRIDx1 },
  button: {
    alignItems: 'center',
    minWidth: 13 * metrics.GRIDx1,
    maxWidth: '100%',
    paddingHorizontal: metrics.GRIDx2,
    paddingVertical: 1.5 * metrics.GRIDx1,
    borderRadius: metrics.BORDER_RADIUS_ROUNDED,
  },
  buttonBelow: { marginTop: metrics.GRIDx1 },
});
