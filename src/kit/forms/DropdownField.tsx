import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

interface DropdownFieldProps {
  label: string;
  /** Omitted where a native picker covers the field and handles the press. */
  onPress?: () => void;
  disabled?: boolean;
  isDefaultValue?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  /** Shown in a badge, unless 0. */
  number?: number;
  iconName?: IconName;
  isOpen?: boolean;
  accessibilityLabel?: string;
}

export const DropdownField = memo(function DropdownField({
  label,
  onPress,
  disabled = false,
  isDefaultValue = false,
  containerStyle,
  number = 0,
  iconName,
  isOpen,
  accessibilityLabel,
}: DropdownFieldProps) {
  const { primary } = useColors();
  return (
    <Touchable
      accessibilityLabel={onPress && accessibilityLabel}
      aria-expanded={isOpen}
      aria-hidden={!onPress}
      focusable={Boolean(onPress)}
      disabled={disabled}
      onPress={onPress}
      style={[styles.field, disabled && styles.disabled, containerStyle]}
    >
      <ThemedText
        useDefaultLineHeight
        numberOfLines={1}
        color={isDefaultValue ? colors.baliHaiGrey : colors.text}
        style={styles.label}
      >
        {label}
      </ThemedText>
      {number !== 0 && (
        <View style={[styles.disc, { backgroundColor: primary }]}>
          <ThemedText size="s" color={colors.white} useDefaultLineHeight>
            {number}
          </ThemedText>
        </View>
      )}
      {iconName && (
        <Icon name={iconName} size={metrics.GRIDx3} color={colors.baliHaiGrey} style={styles.icon} />
      )}
    </Touchable>
  );
});

const DISC_SIZE = metrics.GRIDx3 + 3;

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    height: metrics.INPUT_HEIGHT,
    paddingStart: metrics.GRIDx4,
    paddingEnd: metrics.GRIDx3,
    borderRadius: metrics.INPUT_HEIGHT / 2,
    backgroundColor: colors.polarGrey,
  },
  disabled: { opacity: metrics.DISABLED_OPACITY },
  label: { flex: 1 },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    width: DISC_SIZE,
    height: DISC_SIZE,
    borderRadius: DISC_SIZE / 2,
  },
  icon: { marginStart: metrics.GRIDx1 },
});
