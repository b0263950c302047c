import { memo, useState } from 'react';
import { Keyboard, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { systemColors } from '#/core/colors';

import { joinNames } from '#/kit/accessibility/joinNames';

import { ClearablePickerField } from './ClearablePickerField';
import { coversField, DateChooser } from './DateChooser';
import { LabelledField } from './LabelledField';

/** An empty string means no date. */
export type DateValue = Date | '';

interface DatePickerProps {
  selectedValue: DateValue;
  onValueChange: (value: DateValue) => void;
  disabled?: boolean;
  renderLabelValue?: (value: Date) => string;
  placeholder?: string;
  maximumDate?: Date;
  label?: string;
  hasError?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  /** For a field without a visible label of its own. */
  accessibilityLabel?: string;
}

export const DatePicker = memo(function DatePicker({
  selectedValue,
  onValueChange,
  disabled = false,
  renderLabelValue = String,
  placeholder = '',
  maximumDate,
  label,
  hasError = false,
  containerStyle,
  accessibilityLabel = label ?? placeholder,
}: DatePickerProps) {
  const [isOpen, setOpen] = useState(false);
  const text = selectedValue ? renderLabelValue(selectedValue) : placeholder;

  const open = () => {
    // A modal that closes on an iPhone opens the keyboard again if it was open before.
    Keyboard.dismiss();
    setOpen(true);
  };
  const change = (value: DateValue) => {
    if (String(value) !== String(selectedValue)) onValueChange(value);
  };
  return (
    <View style={containerStyle}>
      <LabelledField label={label}>
        <View>
          {(coversField || isOpen) && (
            <DateChooser
              accessibilityLabel={accessibilityLabel}
              disabled={disabled}
              hasError={hasError}
              date={selectedValue || undefined}
              maximumDate={maximumDate}
              onChoose={change}
              onClose={() => setOpen(false)}
            />
          )}
          <ClearablePickerField
            label={text}
            accessibilityLabel={joinNames(accessibilityLabel, selectedValue && text)}
            isDefaultValue={!selectedValue}
            disabled={disabled}
            onPress={coversField ? undefined : open}
            onClear={() => change('')}
            containerStyle={hasError && styles.error}
          />
        </View>
      </LabelledField>
    </View>
  );
});

const styles = StyleSheet.create({
  error: { borderWidth: 1, borderColor: systemColors.alert.error.primary },
});
