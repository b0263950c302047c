import { memo, type Ref, useImperativeHandle, useState } from 'react';
import { Keyboard, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { systemColors } from '#/core/colors';

import { joinNames } from '#/kit/accessibility/joinNames';

import { DropdownField } from './DropdownField';
import { LabelledField } from './LabelledField';
import { coversField, OptionChooser } from './OptionChooser';
import type { PickerItem } from './OptionChooser.types';

export type { PickerItem };

export interface SelectPickerHandle {
  /** Opens and closes the picker on platforms where the app controls it. */
  display: () => void;
}

interface SelectPickerProps {
  items: PickerItem[];
  selectedValue: string;
  onValueChange: (value: string) => void;
  disabled?: boolean;
  hasError?: boolean;
  label?: string;
  containerStyle?: StyleProp<ViewStyle>;
  /** For a field without a visible label of its own. */
  accessibilityLabel?: string;
  ref?: Ref<SelectPickerHandle>;
}

export const SelectPicker = memo(function SelectPicker({
  items,
  selectedValue,
  onValueChange,
  disabled = false,
  hasError = false,
  label,
  containerStyle,
  accessibilityLabel = label,
  ref,
}: SelectPickerProps) {
  const [isOpen, setOpen] = useState(false);
  const text = items.find(({ value }) => value === selectedValue)?.label ?? '';

  const display = () => {
    // A modal that closes on an iPhone opens the keyboard again if it was open before.
    Keyboard.dismiss();
    setOpen(wasOpen => !wasOpen && !disabled);
  };
  useImperativeHandle(ref, () => ({ display }));

  const change = (value: string) => {
    if (value !== selectedValue) onValueChange(value);
  };
  return (
    <View style={containerStyle}>
      <LabelledField label={label}>
        <DropdownField
          label={text}
          accessibilityLabel={joinNames(accessibilityLabel, text)}
          iconName="arrow_drop_down"
          isDefaultValue={selectedValue === ''}
          disabled={disabled}
          onPress={coversField ? undefined : display}
          containerStyle={hasError && styles.error}
        />
      </LabelledField>
      {(coversField || (isOpen && !disabled)) && (
        <OptionChooser
          accessibilityLabel={accessibilityLabel}
          disabled={disabled}
          hasError={hasError}
          items={items}
          selectedValue={selectedValue}
          onChoose={change}
          onClose={() => setOpen(false)}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  error: { borderWidth: 1, borderColor: systemColors.alert.error.primary },
});
