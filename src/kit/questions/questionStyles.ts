import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { fontsScales } from '#/kit/theme/fontsScales';
import { metrics } from '#/kit/theme/metrics';

/** Dark enough for text on white, and for white text on them. */
export const verdictColors = { right: '#2e7d32', wrong: colors.red };

export const OPTION_RADIUS = 12;

export const questionStyles = StyleSheet.create({
  box: { borderWidth: 1, borderColor: colors.catskillWhite, borderRadius: OPTION_RADIUS },
  /** For texts that often run over several lines. */
  paragraph: { lineHeight: Math.round(1.4 * fontsScales.default.fontSize) },
  struck: { textDecorationLine: 'line-through' },
  stack: { gap: metrics.GRIDx4 },
});
