import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import metrics from '#/kit/theme/metrics';
import { FieldError } from '#/modules/signin';

interface FormRowProps {
  error?: string;
  children: ReactNode;
}

/** A field, and below it what is wrong with it. */
export const FormRow = ({ error, children }: FormRowProps) => (
  <View style={styles.row}>
    {children}
    {error && <FieldError message={error} style={styles.error} />}
  </View>
);

const styles = StyleSheet.create({
  row: { ...metrics.LOGIN_INPUT_WIDTH, minHeight: metrics.INPUT_HEIGHT },
  error: { marginTop: metrics.GRIDx1, marginHorizontal: metrics.GRIDx4 },
});
