/*
 * Draws a count in a pill that scales with `size`, and draws nothing when there is nothing to
 * count. The text comes from `formatBadgeNumber`, which also caps it.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

interface NumberBadgeProps {
  number?: number | null;
  maxNumber?: number;
  isPlusIsFirst?: boolean;
  size?: number;
  backgroundColor?: string;
  textColor?: string;
  containerStyle?: StyleProp<ViewStyle>;
}

export function formatBadgeNumber(number: number, maxNumber?: number, isPlusIsFirst?: boolean): string {
  // The maximum itself is still shown without a plus: with 9 as the limit, 9 gives "9" and 12
  // gives "9+". A maximum of 0 means no limit.
  if (!maxNumber || number <= maxNumber) return String(number);
  return isPlusIsFirst ? `+${maxNumber}` : `${maxNumber}+`;
}

export function NumberBadge({
  number,
  maxNumber,
  isPlusIsFirst = false,
  size = 16,
  backgroundColor = colors.red,
  textColor = '#fff',
  containerStyle,
}: NumberBadgeProps) {
  if (!number || number < 0) return null;

  // A size of 16 gives a font of 10.4 and a padding of 2.8 on either side. The minimum width keeps
  // one digit round, while longer numbers stretch the pill.
  const fontSize = size * 0.65;
  const pill = {
    height: size,
    minWidth: size,
    borderRadius: size,
    paddingHorizontal: (size - fontSize) / 2,
    backgroundColor,
  };
  return (
    <View style={[styles.pill, pill, containerStyle]}>
      <ThemedText color={textColor} align="center" style={[styles.number, { fontSize }]}>
        {formatBadgeNumber(number, maxNumber, isPlusIsFirst)}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: { alignItems: 'center', justifyContent: 'center' },
  // Devices would cut the line to the height of a small badge.
  number: { marginVertical: -metrics.GRIDx1 },
});
