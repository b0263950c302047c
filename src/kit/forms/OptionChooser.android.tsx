import { Picker } from '@react-native-picker/picker';
import { StyleSheet } from 'react-native';

import { joinNames } from '#/kit/accessibility/joinNames';

import type { OptionChooserProps } from './OptionChooser.types';

export const coversField = true;

/** An invisible picker over the whole component, so any touch opens the native list. */
export function OptionChooser({
  items,
  selectedValue,
  onChoose,
  disabled,
  accessibilityLabel,
}: OptionChooserProps) {
  const chosenLabel = items.find(({ value }) => value === selectedValue)?.label;
  return (
    <Picker
      mode="dropdown"
      // Long options can differ only at their end.
      numberOfLines={3}
      // Announced instead of the selected value.
      accessibilityLabel={joinNames(accessibilityLabel, chosenLabel)}
      enabled={!disabled}
      selectedValue={selectedValue}
      onValueChange={onChoose}
      style={styles.cover}
    >
      {items.map(({ label, value }) => (
        <Picker.Item key={value} label={label} value={value} />
      ))}
    </Picker>
  );
}

const styles = StyleSheet.create({
  // Screen readers skip fully transparent views.
  cover: { ...StyleSheet.absoluteFill, width: '100%', height: '100%', opacity: 0.01 },
});
