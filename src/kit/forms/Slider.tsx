import { type KeyboardEvent, useState } from 'react';
import {
  type AccessibilityActionEvent,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';

import { colors } from '#/core/colors';
import { isRTLMode } from '#/core/i18n/locales';
import { getArrowKeyStep } from '#/kit/forms/sliderKeys';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

interface SliderProps {
  value: number;
  min?: number;
  max?: number;
  /** Continuous without it. */
  step?: number;
  onChange: (value: number) => void;
  /** Follows the last `onChange` of a drag or key press. */
  onChangeEnd?: (value: number) => void;
  disabled?: boolean;
  accessibilityLabel: string;
  /** The value as screen readers say it. */
  valueText: string;
  trackColor?: string;
  thumbStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
}

const THUMB_SIZE = 20;
const TRACK_HEIGHT = 4;
const TOUCH_SIZE = 44;
const KEY_PRESSES_PER_TRACK = 20;

/** One value on a track, set by a press or drag anywhere on it, the arrow keys or a screen reader. */
export function Slider({
  value,
  min = 0,
  max = 1,
  step,
  onChange,
  onChangeEnd,
  disabled = false,
  accessibilityLabel,
  valueText,
  trackColor,
  thumbStyle,
  style,
}: SliderProps) {
  const { primary } = useColors();
  const [width, setWidth] = useState(0);
  const range = max - min;
  const fit = (wanted: number) => {
    const bounded = Math.min(Math.max(wanted, min), max);
    return step ? min + Math.round((bounded - min) / step) * step : bounded;
  };
  const valueAt = (x: number) => {
    const fraction = (x - THUMB_SIZE / 2) / Math.max(width - THUMB_SIZE, 1);
    return fit(min + range * (isRTLMode() ? 1 - fraction : fraction));
  };
  const moveBy = (count: number) => {
    if (disabled) return;
    const next = fit(value + count * (step ?? range / KEY_PRESSES_PER_TRACK));
    onChange(next);
    onChangeEnd?.(next);
  };

  const drag = Gesture.Pan()
    .withTestId(accessibilityLabel)
    .enabled(!disabled)
    .runOnJS(true)
    // Claims the touch before a scroll view or the swipe back can.
    .minDistance(0)
    .onBegin(({ x }) => onChange(valueAt(x)))
    .onUpdate(({ x }) => onChange(valueAt(x)))
    .onFinalize(({ x }) => onChangeEnd?.(valueAt(x)));
  const keyboardProps = {
    onKeyDown: (event: KeyboardEvent) => {
      const count = getArrowKeyStep(event.key);
      if (!count) return;
      event.preventDefault();
      moveBy(count);
    },
  };

  const filled = `${(100 * (fit(value) - min)) / range}%` as const;
  return (
    <GestureDetector gesture={drag}>
      <View
        {...keyboardProps}
        accessible
        tabIndex={disabled ? -1 : 0}
        accessibilityRole="adjustable"
        aria-label={accessibilityLabel}
        aria-disabled={disabled}
        // Devices only take whole numbers here.
        aria-valuemin={step ? min : 0}
        aria-valuemax={step ? max : 100}
        aria-valuenow={Math.round(step ? value : parseFloat(filled))}
        aria-valuetext={valueText}
        accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
        onAccessibilityAction={({ nativeEvent }: AccessibilityActionEvent) =>
          moveBy(nativeEvent.actionName === 'increment' ? 1 : -1)
        }
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        style={[styles.touchArea, disabled ? styles.disabled : styles.enabled, style]}
      >
        <View style={styles.track}>
          <View style={[styles.filled, { width: filled, backgroundColor: trackColor ?? primary }]} />
          <View style={styles.anchor}>
            <View style={[styles.thumb, { backgroundColor: primary }, thumbStyle]} />
          </View>
        </View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  touchArea: { justifyContent: 'center', height: TOUCH_SIZE, paddingHorizontal: THUMB_SIZE / 2 },
  enabled: { cursor: 'pointer' },
  disabled: { opacity: metrics.DISABLED_OPACITY },
  track: {
    flexDirection: 'row',
    height: TRACK_HEIGHT,
    borderRadius: TRACK_HEIGHT / 2,
    backgroundColor: colors.catskillWhite,
    pointerEvents: 'none',
  },
  filled: { borderRadius: TRACK_HEIGHT / 2 },
  // Without a width of its own, it centres the thumb on the end of the filled part.
  anchor: { alignItems: 'center', justifyContent: 'center', width: 0 },
  thumb: { width: THUMB_SIZE, height: THUMB_SIZE, borderRadius: THUMB_SIZE / 2 },
});
