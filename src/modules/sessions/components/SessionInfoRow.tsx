import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

export const ICON_SIZE = device.isTablet ? 30 : 20;

interface SessionInfoRowProps {
  iconName: IconName;
  content: string;
  subtitle?: string | null;
  onPress?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  contentColor?: string;
  iconColor?: string;
}

export function SessionInfoRow({
  iconName,
  content,
  subtitle,
  onPress,
  containerStyle,
  contentColor = colors.baliHaiGrey,
  iconColor = colors.baliHaiGrey,
}: SessionInfoRowProps) {
  const children = (
    <>
      <Icon name={iconName} size={ICON_SIZE} color={iconColor} style={styles.icon} />
      <View style={styles.texts}>
        <ThemedText color={contentColor} underline={Boolean(onPress)}>
          {content}
        </ThemedText>
        {subtitle ? <ThemedText color={colors.baliHaiGrey}>{subtitle}</ThemedText> : null}
      </View>
    </>
  );
  if (!onPress) return <View style={[styles.row, containerStyle]}>{children}</View>;
  return (
    <Touchable onPress={onPress} style={[styles.row, styles.pressable, containerStyle]}>
      {children}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx3,
    paddingVertical: metrics.GRIDx1 + 2,
  },
  pressable: { minHeight: 44 },
  icon: { width: ICON_SIZE, textAlign: 'center' },
  texts: { flexShrink: 1 },
});
