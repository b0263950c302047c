import { memo } from 'react';
import { View } from 'react-native';

import { type CustomFieldProps, customFieldStyle } from './customField';
import { FormInput } from './FormInput';

export const CustomFieldShortText = memo(function CustomFieldShortText({
  label,
  value,
  setValue,
  hasError = false,
  containerStyle,
}: CustomFieldProps<string>) {
  return (
    <View style={[customFieldStyle, containerStyle]}>
      <FormInput label={label} value={value} onChangeText={setValue} asTyped hasError={hasError} />
    </View>
  );
});
