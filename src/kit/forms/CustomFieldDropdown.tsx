import { memo } from 'react';
import { View } from 'react-native';

import { type CustomFieldProps, customFieldStyle } from './customField';
import { type PickerItem, SelectPicker } from './SelectPicker';

interface CustomFieldDropdownProps extends CustomFieldProps<string> {
  options?: PickerItem[];
}

export const CustomFieldDropdown = memo(function CustomFieldDropdown({
  label,
  value,
  setValue,
  options,
  hasError = false,
  containerStyle,
}: CustomFieldDropdownProps) {
  if (!options?.length) return null;
  return (
    <View style={[customFieldStyle, containerStyle]}>
      <SelectPicker
        label={label}
        items={options}
        selectedValue={value}
        onValueChange={setValue}
        hasError={hasError}
      />
    </View>
  );
});
