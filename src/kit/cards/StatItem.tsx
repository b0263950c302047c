import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedText } from '#/kit/text/ThemedText';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

interface StatItemProps {
  iconName: IconName;
  text: string;
  containerStyle?: StyleProp<ViewStyle>;
}

const ICON_SIZE = device.isTablet ? 22 : 17;

export const StatItem = memo(function StatItem({ iconName, text, containerStyle }: StatItemProps) {
  return (
    <View style={[styles.column, containerStyle]}>
      <Icon name={iconName} size={ICON_SIZE} color={colors.baliHaiGrey} />
      <ThemedText size="s" align="center" color={colors.baliHaiGrey} useDefaultLineHeight>
        {text}
      </ThemedText>
    </View>
  );
});

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: 1.4 * metrics.GRIDx1 },
});
