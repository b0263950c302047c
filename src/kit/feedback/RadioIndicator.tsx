/*
 * Draws a ring and, when selected, a disc inside it in the same colour.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { useColors } from '#/kit/theme/customization';

interface RadioIndicatorProps {
  size: number;
  selected?: boolean;
  color?: string;
  selectedColor?: string;
}

/**
 * The disc takes 60% of the ring, rounded to whole units: a size of 21 gives a diameter of 13
 * (from 12.6) and a radius of 6 (from 6.3).
 */
const getDiscStyle = (size: number) => {
  const diameter = Math.round(size * 0.6);
  return { width: diameter, height: diameter, borderRadius: Math.round(size * 0.3) };
};

export const RadioIndicator = memo(function RadioIndicator({
  size,
  selected = false,
  color = colors.baliHaiGrey,
  selectedColor,
}: RadioIndicatorProps) {
  const { primary } = useColors();
  // `color` counts only while unselected. A selected radio without its own colour takes the
  // theme's primary one.
  const activeColor = selected ? (selectedColor ?? primary) : color;
  const circle = { width: size, height: size, borderRadius: Math.round(size / 2), borderColor: activeColor };
  return (
    <View style={[styles.circle, circle]}>
      {selected && <View style={[getDiscStyle(size), { backgroundColor: activeColor }]} />}
    </View>
  );
});

const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center', borderWidth: 1 },
});
