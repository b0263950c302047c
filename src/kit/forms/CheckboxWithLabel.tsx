import { memo } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import { Checkbox, type CheckboxProps } from './Checkbox';

interface CheckboxWithLabelProps extends CheckboxProps {
  label: string;
  onPress: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  activeOpacity?: number;
}

export const CheckboxWithLabel = memo(function CheckboxWithLabel({
  label,
  onPress,
  containerStyle,
  activeOpacity = 0.2,
  ...checkboxProps
}: CheckboxWithLabelProps) {
  return (
    <Touchable
      accessibilityRole="checkbox"
      aria-checked={checkboxProps.selected ?? false}
      activeOpacity={activeOpacity}
      onPress={onPress}
      style={[styles.row, containerStyle]}
    >
      <Checkbox {...checkboxProps} />
      <ThemedText style={styles.label}>{label}</ThemedText>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  label: { flex: 1, marginStart: metrics.GRIDx3 },
});
