import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { Touchable } from '#/kit/buttons/Touchable';
import { RadioIndicator } from '#/kit/feedback/RadioIndicator';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

interface SelectableCardProps {
  selected: boolean;
  disabled?: boolean;
  onPress: () => void;
  children: ReactNode;
}

export function SelectableCard({ selected, disabled = false, onPress, children }: SelectableCardProps) {
  const { primary } = useColors();
  return (
    <Touchable
      accessibilityRole="radio"
      aria-checked={selected}
      disabled={disabled}
      activeOpacity={selected ? 1 : metrics.ACTIVE_OPACITY}
      onPress={onPress}
      style={[styles.card, selected && { borderColor: primary }]}
    >
      <View style={[styles.content, disabled && styles.disabled]}>{children}</View>
      <RadioIndicator
        size={device.isTablet ? 20 : 16}
        selected={selected}
        color={disabled ? colors.catskillWhite : undefined}
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx2,
    padding: metrics.CARD_PADDING,
    borderWidth: 1,
    borderColor: colors.transparent,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.polarGrey,
  },
  content: { flex: 1 },
  disabled: { opacity: metrics.DISABLED_OPACITY },
});
