import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { isRTLMode } from '#/core/i18n/locales';
import { useColors } from '#/kit/theme/customization';

import { RangeThumb, THUMB_SIZE, TOUCH_SIZE } from './RangeThumb';

interface RangeSliderProps {
  min: number;
  max: number;
  low: number;
  high: number;
  /** The track's length, between the thumbs' centres at both ends. */
  length: number;
  onChange: (low: number, high: number) => void;
  accessibilityLabels: Record<End, string>;
}

type End = 'low' | 'high';
type Drag = { end?: End; startX: number; startValues: Record<End, number> };

const clamp = (value: number, from: number, to: number) => Math.min(Math.max(value, from), to);

/** A two-thumb slider with integer steps, operated by touch, arrow keys or screen reader. */
export function RangeSlider({
  min,
  max,
  low,
  high,
  length,
  onChange,
  accessibilityLabels,
}: RangeSliderProps) {
  const { primary } = useColors();
  const drag = useRef<Drag>(undefined);
  const stepLength = max > min ? length / (max - min) : 0;
  const getPlace = (value: number) => (clamp(value, min, max) - min) * stepLength;
  const [lowPlace, highPlace] = [getPlace(low), getPlace(high)];

  const moveEnd = (end: End, value: number) => {
    const nextLow = end === 'low' ? clamp(value, min, high) : low;
    const nextHigh = end === 'high' ? clamp(value, low, max) : high;
    if (nextLow !== low || nextHigh !== high) onChange(nextLow, nextHigh);
  };
  const startDrag = (touchedEnd: End, startX: number) => {
    const isOverlapping = (high - low) * stepLength < THUMB_SIZE;
    drag.current = { end: isOverlapping ? undefined : touchedEnd, startX, startValues: { low, high } };
  };
  const continueDrag = (pageX: number) => {
    if (!drag.current || !stepLength) return;
    const { startX, startValues } = drag.current;
    const distance = (pageX - startX) * (isRTLMode() ? -1 : 1);
    const stepCount = Math.round(distance / stepLength);
    // When the thumbs overlap, the drag direction picks which one moves.
    if (stepCount !== 0) drag.current.end ??= stepCount < 0 ? 'low' : 'high';
    const { end } = drag.current;
    if (end) moveEnd(end, startValues[end] + stepCount);
  };
  const thumbProps = {
    onDrag: continueDrag,
    leap: Math.ceil((max - min) / 100),
    // Keep the thumbs' touch areas from overlapping.
    touchWidth: clamp(highPlace - lowPlace, THUMB_SIZE, TOUCH_SIZE),
  };

  return (
    <View style={[styles.slider, { width: length }]}>
      <View style={styles.track} />
      <View
        style={[styles.track, { start: lowPlace, width: highPlace - lowPlace, backgroundColor: primary }]}
      />
      <RangeThumb
        {...thumbProps}
        accessibilityLabel={accessibilityLabels.low}
        value={low}
        min={min}
        max={high}
        place={lowPlace}
        onDragStart={startX => startDrag('low', startX)}
        onChange={value => moveEnd('low', value)}
      />
      <RangeThumb
        {...thumbProps}
        accessibilityLabel={accessibilityLabels.high}
        value={high}
        min={low}
        max={max}
        place={highPlace}
        onDragStart={startX => startDrag('high', startX)}
        onChange={value => moveEnd('high', value)}
      />
    </View>
  );
}

const TRACK_HEIGHT = 4;

const styles = StyleSheet.create({
  slider: { alignSelf: 'center', height: THUMB_SIZE, marginHorizontal: THUMB_SIZE / 2 },
  track: {
    position: 'absolute',
    top: (THUMB_SIZE - TRACK_HEIGHT) / 2,
    width: '100%',
    height: TRACK_HEIGHT,
    borderRadius: TRACK_HEIGHT / 2,
    backgroundColor: colors.polarGrey,
  },
});
