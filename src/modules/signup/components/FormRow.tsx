import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ErrorScope } from '#/kit/forms/ErrorScope';
import { metrics } from '#/kit/theme/metrics';
import { FieldError } from '#/modules/signin';

interface FormRowProps {
  error?: string;
  /** Called with the row's offset in the form. */
  onPlace?: (top: number) => void;
  children: ReactNode;
}

export const FormRow = ({ error, onPlace, children }: FormRowProps) => (
  <View onLayout={({ nativeEvent }) => onPlace?.(nativeEvent.layout.y)} style={styles.row}>
    <ErrorScope error={error}>
      {children}
      {error && <FieldError message={error} style={styles.error} />}
    </ErrorScope>
  </View>
);

const styles = StyleSheet.create({
  row: { ...metrics.LOGIN_INPUT_WIDTH, minHeight: metrics.INPUT_HEIGHT },
  error: { marginTop: metrics.GRIDx1, marginHorizontal: metrics.GRIDx4 },
});
