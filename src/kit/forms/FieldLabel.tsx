import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

interface FieldLabelProps {
  label: string;
}

/** Screen readers get the label from the field itself. */
export function FieldLabel({ label }: FieldLabelProps) {
  return (
    <ThemedText aria-hidden weight="bold" color={colors.heatherGrey} style={styles.label}>
      {label.toUpperCase()}
    </ThemedText>
  );
}

const styles = StyleSheet.create({
  label: { marginBottom: metrics.GRIDx2 },
});
