import DateTimePicker from '@react-native-community/datetimepicker';
import { useState } from 'react';

import { useFocusChange } from '#/core/navigation/useFocusChange';

import type { DateChooserProps } from './DateChooser.types';

export const coversField = false;

export function DateChooser({ date, maximumDate, onChoose, onClose }: DateChooserProps) {
  // Memoised: a re-render would reset the open dialog to its initial date.
  const [dialog] = useState(() => (
    <DateTimePicker
      mode="date"
      is24Hour
      value={date ?? new Date()}
      maximumDate={maximumDate}
      onValueChange={(event, nextDate) => {
        onClose();
        // The dialog keeps the time of day except for its seconds.
        if (date) nextDate.setSeconds(date.getSeconds());
        onChoose(nextDate);
      }}
      onDismiss={onClose}
    />
  ));
  // It would cover a screen that a notification opens.
  useFocusChange(isFocused => !isFocused && onClose());
  return dialog;
}
