import DateTimePicker from '@react-native-community/datetimepicker';
import { useState } from 'react';

import type { DateChooserProps } from './DateChooser.types';

export const coversField = false;

export function DateChooser({ date, maximumDate, onChoose, onClose }: DateChooserProps) {
  const [startDate] = useState(() => date ?? new Date());
  return (
    <DateTimePicker
      mode="date"
      is24Hour
      value={startDate}
      maximumDate={maximumDate}
      onValueChange={(event, nextDate) => {
        onClose();
        onChoose(nextDate);
      }}
      onDismiss={onClose}
    />
  );
}
