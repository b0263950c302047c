import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { isRTLMode } from '#/core/i18n/locales';
import { FormInput } from '#/kit/forms/FormInput';
import { TextPart, ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

import { FilterSection } from './FilterSection';
import { RangeSlider } from './RangeSlider';

export interface RangeValue {
  /** An empty string means the minimum. */
  from: number | '';
  /** An empty string means the maximum. */
  to: number | '';
  /** The slider's bounds at the time. */
  metadata?: { min: number; max: number };
}

type Side = 'from' | 'to';

interface RangeSliderFilterProps {
  title: string;
  min: number;
  max: number;
  range: RangeValue;
  setRange: (range: RangeValue) => void;
  displayRange?: boolean;
  displayRangeInputs?: boolean;
}

const ONLY_DIGITS = /^\d*$/;
const SLIDER_MARGINS = 20;

export const RangeSliderFilter = memo(function RangeSliderFilter({
  title,
  min,
  max,
  range,
  setRange,
  displayRange = true,
  displayRangeInputs = false,
}: RangeSliderFilterProps) {
  const { primary } = useColors();
  const orientation = useScreenOrientation();
  const low = range.from === '' ? min : range.from;
  const high = range.to === '' ? max : range.to;
  const metadata = { min, max };
  // Each keystroke reports a value within the bounds. Showing that value would change what is being typed.
  const [typed, setTyped] = useState<{ side: Side; text: string; value: number }>();

  const moveThumbs = (nextLow: number, nextHigh: number) => {
    setTyped(undefined);
    setRange({ from: nextLow === min ? '' : nextLow, to: nextHigh === max ? '' : nextHigh, metadata });
  };

  const getInputProps = (side: Side, current: number, lowest: number, highest: number) =>
    ({
      keyboardType: 'number-pad',
      style: styles.input,
      value: typed?.side === side && typed.value === current ? typed.text : String(current),
      onChangeText: (text: string) => {
        if (!ONLY_DIGITS.test(text)) return;
        const value = Math.max(lowest, Math.min(Number(text), highest));
        setTyped({ side, text, value });
        setRange({ ...range, [side]: value, metadata });
      },
      onBlur: () => setTyped(undefined),
    }) as const;
  // Screen readers pronounce these symbols in any language.
  const labels = { low: `${title} ≥`, high: `${title} ≤` };

  return (
    <FilterSection title={title} titleSpace={metrics.GRIDx4}>
      <RangeSlider
        min={min}
        max={max}
        low={low}
        high={high}
        length={metrics.getMediaMaxWidth(orientation, true, false) - SLIDER_MARGINS}
        onChange={moveThumbs}
        accessibilityLabels={labels}
      />
      {displayRange && (
        <ThemedText weight="bold" align="center" color={primary} style={styles.range}>
          {low} <TextPart color={colors.baliHaiGrey}>-</TextPart> {high}
        </ThemedText>
      )}
      {displayRangeInputs && (
        <View style={styles.inputs}>
          <FormInput {...getInputProps('from', low, min, high)} accessibilityLabel={labels.low} />
          <FormInput {...getInputProps('to', high, low, max)} accessibilityLabel={labels.high} />
        </View>
      )}
    </FilterSection>
  );
});

const styles = StyleSheet.create({
  range: {
    marginHorizontal: metrics.GRIDx3,
    marginTop: metrics.GRIDx2,
    // Digits alone would be laid out left to right.
    writingDirection: isRTLMode() ? 'rtl' : 'ltr',
  },
  inputs: { flexDirection: 'row', justifyContent: 'space-between', marginTop: metrics.GRIDx3 },
  input: { width: '30%', minWidth: metrics.GRIDx10 * 1.2, textAlign: 'center' },
});
