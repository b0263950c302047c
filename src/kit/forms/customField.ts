import type { StyleProp, ViewStyle } from 'react-native';

import { metrics } from '#/kit/theme/metrics';

/** Props shared by all custom field types, so forms can render them uniformly. */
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

export const fullWidthStyle: ViewStyle = { width: '100%', maxWidth: '100%' };
