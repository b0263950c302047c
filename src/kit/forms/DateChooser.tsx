import DateTimePicker from '@react-native-community/datetimepicker';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { i18n } from '#/core/i18n/i18n';

import type { DateChooserProps } from './DateChooser.types';
import { IosPickerModal } from './IosPickerModal';

/** Whether the picker overlays the field, rather than opening on press. */
export const coversField = false;

export function DateChooser({ date, maximumDate, onChoose, onClose }: DateChooserProps) {
  const [turnedDate, setTurnedDate] = useState(() => date ?? new Date());
  const validate = () => {
    onClose();
    onChoose(turnedDate);
  };
  return (
    <IosPickerModal visible onValidate={validate} onDismiss={onClose}>
      <DateTimePicker
        mode="date"
        display="spinner"
        locale={i18n.locale}
        value={turnedDate}
        maximumDate={maximumDate}
        // The wheels have a fixed width.
        style={styles.wheels}
        onValueChange={(event, nextDate) => setTurnedDate(nextDate)}
      />
    </IosPickerModal>
  );
}

const styles = StyleSheet.create({ wheels: { alignSelf: 'center' } });
