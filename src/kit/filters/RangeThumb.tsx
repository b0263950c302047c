import type { KeyboardEvent } from 'react';
import { type AccessibilityActionEvent, StyleSheet, View } from 'react-native';

import { isRTLMode } from '#/core/i18n/locales';
import { useColors } from '#/kit/theme/customization';

interface RangeThumbProps {
  value: number;
  min: number;
  max: number;
  /** Of its middle, from the start of the track. */
  place: number;
  onDragStart: (pageX: number) => void;
  onDrag: (pageX: number) => void;
  onChange: (value: number) => void;
  accessibilityLabel: string;
}

export const THUMB_SIZE = 20;
const TOUCH_SIZE = 44;

const steps: Partial<Record<string, number>> = {
  ArrowUp: 1,
  ArrowDown: -1,
  ArrowRight: isRTLMode() ? -1 : 1,
  ArrowLeft: isRTLMode() ? 1 : -1,
  increment: 1,
  decrement: -1,
};

export function RangeThumb({
  value,
  min,
  max,
  place,
  onDragStart,
  onDrag,
  onChange,
  accessibilityLabel,
}: RangeThumbProps) {
  const { primary } = useColors();
  const keyboardProps = {
    onKeyDown: (event: KeyboardEvent) => {
      const step = steps[event.key];
      if (!step) return;
      event.preventDefault();
      onChange(value + step);
    },
  };
  return (
    <View
      {...keyboardProps}
      accessible
      tabIndex={0}
      role="slider"
      aria-label={accessibilityLabel}
      aria-valuemin={min}
      aria-valuemax={max}
      aria-valuenow={value}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }: AccessibilityActionEvent) =>
        onChange(value + (steps[nativeEvent.actionName] ?? 0))
      }
      onStartShouldSetResponder={() => true}
      onResponderTerminationRequest={() => false}
      onResponderGrant={({ nativeEvent }) => onDragStart(nativeEvent.pageX)}
      onResponderMove={({ nativeEvent }) => onDrag(nativeEvent.pageX)}
      style={[styles.touchArea, { start: place - TOUCH_SIZE / 2 }]}
    >
      <View style={[styles.thumb, { backgroundColor: primary }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  touchArea: {
    position: 'absolute',
    top: (THUMB_SIZE - TOUCH_SIZE) / 2,
    alignItems: 'center',
    justifyContent: 'center',
    width: TOUCH_SIZE,
    height: TOUCH_SIZE,
    borderRadius: TOUCH_SIZE / 2,
    cursor: 'pointer',
  },
  thumb: { width: THUMB_SIZE, height: THUMB_SIZE, borderRadius: THUMB_SIZE / 2 },
});
