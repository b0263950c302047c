import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

export const BADGE_HEIGHT = metrics.GRIDx5;

const BACKGROUNDS = {
  secondary: colors.purple,
  info: colors.blue,
  danger: colors.red,
  success: colors.green,
  warning: colors.orange,
};

export type BadgeType = keyof typeof BACKGROUNDS;

export function SessionBadge({ text, type = 'info' }: { text: string; type?: BadgeType }) {
  return (
    <View style={[styles.badge, { backgroundColor: BACKGROUNDS[type] }]}>
      <ThemedText size="s" weight="bold" color={colors.white} numberOfLines={1} useDefaultLineHeight>
        {text}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    justifyContent: 'center',
    height: BADGE_HEIGHT,
    paddingHorizontal: metrics.GRIDx2,
    borderRadius: BADGE_HEIGHT / 2,
  },
});
