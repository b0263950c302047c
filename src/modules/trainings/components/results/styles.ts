import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';

export const resultStyles = StyleSheet.create({
  card: { ...commonStyles.card, paddingHorizontal: metrics.CARD_PADDING, paddingVertical: metrics.GRIDx1 },
  separated: { borderTopWidth: 1, borderTopColor: colors.separator },
});
