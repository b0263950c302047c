import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { useColors } from '#/kit/theme/customization';

export interface CheckboxProps {
  size: number;
  color?: string;
  selectedColor?: string;
  selected?: boolean;
}

export const Checkbox = memo(function Checkbox({
  size,
  color = colors.baliHaiGrey,
  selectedColor,
  selected = false,
}: CheckboxProps) {
  const { primary } = useColors();
  const activeColor = selected ? (selectedColor ?? primary) : color;
  const innerSize = size * 0.75;
  return (
    <View
      style={[styles.box, { width: size, height: size, borderRadius: size / 4, borderColor: activeColor }]}
    >
      {selected && (
        <View
          style={{
            width: innerSize,
            height: innerSize,
            borderRadius: innerSize / 4,
            backgroundColor: activeColor,
          }}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', borderWidth: 1 },
});
