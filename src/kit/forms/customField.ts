import type { StyleProp, ViewStyle } from 'react-native';

import { metrics } from '#/kit/theme/metrics';

/** A form renders the fields that a company has defined one like the other, whatever their type. */
export interface CustomFieldProps<Value> {
  label: string;
  value: Value;
  setValue: (value: Value) => void;
  hasError?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

export const customFieldStyle: ViewStyle = {
  ...metrics.LOGIN_INPUT_WIDTH,
  minHeight: metrics.INPUT_HEIGHT,
};
