import { Picker } from '@react-native-picker/picker';
import { useState } from 'react';

import { IosPickerModal } from './IosPickerModal';
import type { OptionChooserProps } from './OptionChooser.types';

/** Whether the picker overlays the field, rather than opening on press. */
export const coversField = false;

/** What surely fits on the wheel, which cuts off the rest. */
const ONE_LINE_LENGTH = 25;

export function OptionChooser({ items, selectedValue, onChoose, onClose }: OptionChooserProps) {
  const [turnedValue, setTurnedValue] = useState(selectedValue);
  // The wheel shows its first entry if none is selected, but reports only those that it is turned to.
  const shownValue = items.some(({ value }) => value === turnedValue)
    ? turnedValue
    : (items[0]?.value ?? turnedValue);
  const hasLongNames = items.some(({ label }) => label.length > ONE_LINE_LENGTH);
  const validate = () => {
    onClose();
    onChoose(shownValue);
  };
  return (
    <IosPickerModal visible onValidate={validate} onDismiss={onClose}>
      <Picker selectedValue={shownValue} numberOfLines={hasLongNames ? 2 : 1} onValueChange={setTurnedValue}>
        {items.map(({ label, value }) => (
          <Picker.Item key={value} label={label} value={value} />
        ))}
      </Picker>
    </IosPickerModal>
  );
}
