import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { useIsNarrow } from '#/kit/theme/useIsNarrow';
import { device } from '#/platform/device';

interface ResultStatItemProps {
  iconName: IconName;
  description: string;
  data: string | number;
  extraDescription?: string;
  /** The value is a call to action, which makes way for the description on a narrow screen. */
  isAction?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

const CIRCLE_SIZE = device.isTablet ? 60 : 50;

export function ResultStatItem({
  iconName,
  description,
  data,
  extraDescription,
  isAction = false,
  containerStyle,
}: ResultStatItemProps) {
  const { primary } = useColors();
  const isNarrow = useIsNarrow();
  const isSmall = isAction && isNarrow;
  return (
    <View style={[styles.row, containerStyle]}>
      <View style={[styles.circle, isNarrow && styles.smallCircle]}>
        <Icon name={iconName} size={device.isTablet ? 25 : 20} color={primary} />
      </View>
      <View style={styles.texts}>
        <ThemedText weight="medium" useDefaultLineHeight>
          {description}
        </ThemedText>
        {extraDescription ? (
          <ThemedText weight="light" size="s" color={colors.ravenGrey} useDefaultLineHeight>
            {extraDescription}
          </ThemedText>
        ) : null}
      </View>
      <ThemedText
        weight="bold"
        size={isSmall ? 's' : 'm'}
        color={primary}
        align="center"
        style={isSmall ? styles.smallValue : styles.value}
      >
        {data}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2, paddingVertical: metrics.GRIDx2 },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    width: CIRCLE_SIZE,
    height: CIRCLE_SIZE,
    borderRadius: CIRCLE_SIZE / 2,
    backgroundColor: colors.polarGrey,
  },
  smallCircle: { width: 34, height: 34 },
  texts: { flex: 1 },
  value: { maxWidth: '40%' },
  smallValue: { maxWidth: '33%' },
});
