import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { StatusBadge } from '#/kit/feedback/StatusBadge';
import { OPTION_RADIUS, verdictColors } from '#/kit/questions/questionStyles';
import { toLayoutSide } from '#/kit/text/textSides';
import { ThemedText } from '#/kit/text/ThemedText';
import { fontsScales } from '#/kit/theme/fontsScales';
import { metrics } from '#/kit/theme/metrics';
import type { DDropItem } from '#/modules/learning';
import { device } from '#/platform/device';

import { CachedImage } from './CachedImage';

interface TileProps {
  item: DDropItem;
  isInPair?: boolean;
  isSelected?: boolean;
  isRightMatch?: boolean;
  badge?: 'done' | 'fails';
}

export function Tile({ item: { text, img }, isInPair, isSelected, isRightMatch, badge }: TileProps) {
  return (
    <View
      style={[
        styles.tile,
        isInPair && styles.small,
        isSelected && styles.selected,
        isRightMatch && styles.match,
      ]}
    >
      {img ? <CachedImage uri={img} screen="step" resizeMode="contain" style={styles.image} /> : null}
      <ThemedText size="s" weight="bold" align="center" style={[styles.text, isInPair && styles.smallText]}>
        {text?.toUpperCase()}
      </ThemedText>
      {badge && (
        <View
          accessible
          role="img"
          aria-label={i18n.t(badge === 'done' ? 'right' : 'wrong')}
          style={[styles.badge, { [toLayoutSide('left', isRTLMode())]: -metrics.GRIDx1 }]}
        >
          <StatusBadge status={badge} size={metrics.GRIDx5} />
        </View>
      )}
    </View>
  );
}

/** The left list stays on the left in a right-to-left layout. */
export const getUnmirroredRow = (): ViewStyle => ({ flexDirection: isRTLMode() ? 'row-reverse' : 'row' });

interface PairRowProps {
  left?: ReactNode;
  right: ReactNode;
  style?: StyleProp<ViewStyle>;
}

export const PairRow = ({ left, right, style }: PairRowProps) => (
  <View style={[styles.row, getUnmirroredRow(), style]}>
    {left ?? <View style={styles.small} />}
    <View style={[styles.link, left ? styles.linked : null]} />
    {right}
  </View>
);

const SIZE = device.isTablet ? 160 : 112;
const SMALL_SIZE = device.isTablet ? 130 : 96;

export const pairStyles = StyleSheet.create({
  column: { alignSelf: 'center', width: '100%', maxWidth: device.isTablet ? 350 : 300, gap: metrics.GRIDx2 },
  pair: { borderRadius: OPTION_RADIUS, backgroundColor: colors.polarGrey },
});

const styles = StyleSheet.create({
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: metrics.GRIDx1,
    width: SIZE,
    minHeight: SIZE,
    padding: metrics.GRIDx1 + 2,
    borderWidth: 1,
    borderColor: colors.heatherGrey,
    borderRadius: OPTION_RADIUS,
    backgroundColor: colors.white,
  },
  small: { width: SMALL_SIZE, minHeight: SMALL_SIZE },
  selected: { padding: metrics.GRIDx1, borderWidth: 3, borderColor: colors.text },
  match: { borderWidth: 2, borderColor: verdictColors.right },
  image: { width: '80%', aspectRatio: 1 },
  text: { alignSelf: 'stretch' },
  smallText: { fontSize: (fontsScales.s.fontSize * 10) / 12 },
  badge: { position: 'absolute', top: -metrics.GRIDx1 },
  row: { alignItems: 'center', justifyContent: 'center', padding: metrics.GRIDx2 },
  link: { width: metrics.GRIDx6, height: 2 },
  linked: { backgroundColor: colors.heatherGrey },
});
