/*
 * Draws one row of the knobs panel: a label and the control that fits the knob. The kind of knob
 * picks the control, while the current value comes from the parent. No state is kept here; each
 * edit goes up through `onChange` and returns as a new `value`.
 */
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { Touchable } from '#/kit/buttons/Touchable';
import { Checkbox } from '#/kit/forms/Checkbox';
import { FontTextInput } from '#/kit/forms/FontTextInput';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

import type { Knob } from './story';

/**
 * Flags carry a boolean, text and colors a string.
 */
type Value = string | boolean;
interface KnobFieldProps {
  label: string;
  knob: Knob;
  value: Value;
  onChange: (value: Value) => void;
}

/**
 * Each color also serves as React key and accessibility label, so the entries must differ.
 */
const SAMPLE_COLORS = [colors.primary, colors.green, colors.orange, colors.purple, colors.red];

/**
 * Tests run from the special to the general: flags, then texts with options, then a free input for
 * what is left. A text knob without options therefore reaches the input.
 */
function KnobControl({ label, knob, value, onChange }: KnobFieldProps) {
  const { primary } = useColors();
  if (knob.type === 'flag') {
    return (
      <Touchable
        accessibilityRole="checkbox"
        accessibilityLabel={label}
        aria-checked={value === true}
        onPress={() => onChange(value !== true)}
      >
        <Checkbox size={24} selected={value === true} />
      </Touchable>
    );
  }
  // The key of an option is what the user reads and its value is what the story receives: with `{
  // Wire: 'wire' }`, pressing "Wire" reports 'wire'.
  if (knob.type === 'text' && knob.options) {
    return Object.entries(knob.options).map(([name, option]) => (
      <Touchable
        key={name}
        accessibilityRole="radio"
        aria-checked={option === value}
        onPress={() => onChange(option)}
        style={[styles.option, option === value && { borderColor: primary }]}
      >
        <ThemedText color={option === value ? primary : colors.ravenGrey}>{name}</ThemedText>
      </Touchable>
    ));
  }
  // Each keystroke is reported unchecked, so a story gets half-typed colors too. Pressing a swatch
  // replaces the whole text.
  return (
    <>
      <FontTextInput
        accessibilityLabel={label}
        value={String(value)}
        onChangeText={onChange}
        style={styles.input}
      />
      {knob.type === 'color' &&
        SAMPLE_COLORS.map(color => (
          <Touchable
            key={color}
            accessibilityLabel={color}
            onPress={() => onChange(color)}
            style={[styles.sample, { backgroundColor: color }]}
          />
        ))}
    </>
  );
}

export function KnobField(props: KnobFieldProps) {
  return (
    <View style={styles.row}>
      <ThemedText color={colors.ravenGrey} style={styles.label}>
        {props.label}
      </ThemedText>
      <KnobControl {...props} />
    </View>
  );
}

/**
 * Also used by StoryView to size its panel in whole rows, so a change here alters the panel height
 * as well.
 */
export const KNOB_HEIGHT = 44;
/**
 * Shared by inputs and options so they line up; 36 in a row of 44 leaves 4 above and below.
 */
const CONTROL_HEIGHT = 36;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2, height: KNOB_HEIGHT },
  label: { width: 80 },
  input: {
    flex: 1,
    minWidth: 0,
    maxWidth: 240,
    height: CONTROL_HEIGHT,
    paddingHorizontal: metrics.GRIDx2,
    borderWidth: 1,
    borderColor: colors.heatherGrey,
    borderRadius: metrics.BORDER_RADIUS,
    color: colors.text,
  },
  option: {
    height: CONTROL_HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: metrics.GRIDx3,
    borderWidth: 1,
    borderColor: colors.catskillWhite,
    borderRadius: metrics.BORDER_RADIUS,
  },
  sample: { width: 24, height: 24, borderRadius: 12 },
});
