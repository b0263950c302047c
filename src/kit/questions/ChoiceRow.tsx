import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import { ChoiceMark } from './ChoiceMark';
import { Option } from './Option';
import { OPTION_RADIUS, questionStyles } from './questionStyles';

/** How a corrected choice is drawn. */
export type ChoiceLook = { color: string; backgroundColor?: string; isStruck?: boolean };

interface ChoiceRowProps {
  role: 'radio' | 'checkbox';
  label: string;
  accessibilityLabel?: string;
  isChecked: boolean;
  index: number;
  count: number;
  look?: ChoiceLook;
  onPress?: () => void;
}

/** A row of a bordered list of choices. */
export function ChoiceRow({
  label,
  accessibilityLabel = label,
  index,
  count,
  look,
  ...option
}: ChoiceRowProps) {
  const { role, isChecked } = option;
  const style = [
    styles.row,
    index === 0 ? styles.first : styles.separated,
    index === count - 1 && styles.last,
    look ? { backgroundColor: look.backgroundColor } : isChecked && styles.checked,
  ];
  return (
    <Option {...option} label={accessibilityLabel} style={style}>
      <ChoiceMark role={role} isChecked={isChecked} color={look?.color} ringColor={look?.color} />
      <ThemedText
        weight={look || isChecked ? 'bold' : 'regular'}
        color={look?.color}
        style={[styles.label, questionStyles.paragraph, look?.isStruck && questionStyles.struck]}
      >
        {label}
      </ThemedText>
    </Option>
  );
}

const PADDING = metrics.GRIDx3 * (device.isTablet ? 0.8 : 1);
// The rows round their own corners, because a clipping list would cut off the focus ring.
const INNER_RADIUS = OPTION_RADIUS - 1;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: PADDING, minHeight: 56, padding: PADDING },
  first: { borderTopLeftRadius: INNER_RADIUS, borderTopRightRadius: INNER_RADIUS },
  last: { borderBottomLeftRadius: INNER_RADIUS, borderBottomRightRadius: INNER_RADIUS },
  separated: { borderTopWidth: 1, borderTopColor: colors.catskillWhite },
  checked: { backgroundColor: colors.polarGrey },
  label: { flex: 1 },
});
