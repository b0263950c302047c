import type { KeyboardEvent } from 'react';
import { type AccessibilityActionEvent, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { scheduleOnRN } from 'react-native-worklets';

import { getArrowKeyStep } from '#/kit/forms/sliderKeys';
import { useColors } from '#/kit/theme/customization';

interface RangeThumbProps {
  value: number;
  min: number;
  max: number;
  /** The centre's offset from the start of the track. */
  place: number;
  touchWidth: number;
  onDragStart: (pageX: number) => void;
  onDrag: (pageX: number) => void;
  onChange: (value: number) => void;
  /** The step for screen readers; single steps would be too slow on a wide range. */
  leap: number;
  accessibilityLabel: string;
}

export const THUMB_SIZE = 20;
export const TOUCH_SIZE = 44;

const browserStyle = { cursor: 'pointer', touchAction: 'none' } as const;

export function RangeThumb({
  value,
  min,
  max,
  place,
  touchWidth,
  onDragStart,
  onDrag,
  onChange,
  leap,
  accessibilityLabel,
}: RangeThumbProps) {
  const { primary } = useColors();
  const keyboardProps = {
    onKeyDown: (event: KeyboardEvent) => {
      const step = getArrowKeyStep(event.key);
      if (!step) return;
      event.preventDefault();
      onChange(value + step);
    },
  };
  const drag = Gesture.Pan()
    .withTestId(accessibilityLabel)
    // Activate on touch down, or a scroll view or the back swipe would steal the gesture.
    .manualActivation(true)
    .onTouchesDown((_, gesture) => gesture.activate())
    .onStart(({ absoluteX }) => {
      scheduleOnRN(onDragStart, absoluteX);
    })
    .onUpdate(({ absoluteX }) => {
      scheduleOnRN(onDrag, absoluteX);
    });
  return (
    <GestureDetector gesture={drag}>
      <View
        {...keyboardProps}
        accessible
        tabIndex={0}
        // iOS doesn't make the equivalent role "slider" adjustable.
        accessibilityRole="adjustable"
        aria-label={accessibilityLabel}
        aria-valuemin={min}
        aria-valuemax={max}
        aria-valuenow={value}
        // Otherwise devices announce a percentage.
        aria-valuetext={String(value)}
        accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
        onAccessibilityAction={({ nativeEvent }: AccessibilityActionEvent) =>
          onChange(nativeEvent.actionName === 'increment' ? value + leap : value - leap)
        }
        style={[styles.touchArea, browserStyle, { start: place - touchWidth / 2, width: touchWidth }]}
      >
        <View style={[styles.thumb, { backgroundColor: primary }]} />
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  touchArea: {
    position: 'absolute',
    top: (THUMB_SIZE - TOUCH_SIZE) / 2,
    alignItems: 'center',
    justifyContent: 'center',
    height: TOUCH_SIZE,
    borderRadius: TOUCH_SIZE / 2,
  },
  thumb: { width: THUMB_SIZE, height: THUMB_SIZE, borderRadius: THUMB_SIZE / 2 },
});
