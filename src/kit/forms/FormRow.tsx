import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ErrorScope } from '#/kit/forms/ErrorScope';
import { metrics } from '#/kit/theme/metrics';

import { fullWidthStyle } from './customField';
import { FieldError } from './FieldError';

interface FormRowProps {
  error?: string;
  /** Called with the row's offset in the form. */
  onPlace?: (top: number) => void;
  /** Fills its parent instead of taking the width of the sign-in fields. */
  isFullWidth?: boolean;
  children: ReactNode;
}

export const FormRow = ({ error, onPlace, isFullWidth = false, children }: FormRowProps) => (
  <View
    onLayout={({ nativeEvent }) => onPlace?.(nativeEvent.layout.y)}
    style={[styles.row, isFullWidth && fullWidthStyle]}
  >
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
