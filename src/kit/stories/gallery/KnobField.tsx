import { StyleSheet, Switch, TextInput, View } from 'react-native';

import colors from '#/core/colors';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import metrics from '#/kit/theme/metrics';

import type { Knob } from './story';

type Value = string | boolean;
type Props = { label: string; knob: Knob; value: Value; onChange: (value: Value) => void };

const SAMPLE_COLORS = [colors.primary, colors.green, colors.orange, colors.purple, colors.red];

const KnobControl = ({ label, knob, value, onChange }: Props) => {
  if (knob.type === 'flag') {
    return <Switch accessibilityLabel={label} value={value === true} onValueChange={onChange} />;
  }
  if (knob.type === 'text' && knob.options) {
    return Object.entries(knob.options).map(([name, option]) => (
      <Touchable key={name} onPress={() => onChange(option)}>
        <ThemedText weight={option === value ? 'bold' : 'regular'} underline={option === value}>
          {name}
        </ThemedText>
      </Touchable>
    ));
  }
  return (
    <>
      <TextInput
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
};

export const KnobField = (props: Props) => (
  <View style={styles.row}>
    <ThemedText color={colors.ravenGrey} style={styles.label}>
      {props.label}
    </ThemedText>
    <KnobControl {...props} />
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx3, minHeight: 44 },
  label: { width: 80 },
  input: {
    flex: 1,
    minWidth: 0,
    maxWidth: 240,
    height: 36,
    paddingHorizontal: metrics.GRIDx2,
    borderWidth: 1,
    borderColor: colors.catskillWhite,
    borderRadius: metrics.BORDER_RADIUS,
    color: colors.text,
  },
  sample: { width: 24, height: 24, borderRadius: 12 },
});
