import { Picker } from '@react-native-picker/picker';
import { useRef } from 'react';
import { StyleSheet } from 'react-native';

import { joinNames } from '#/kit/accessibility/joinNames';
import { useScreenReader } from '#/kit/accessibility/useScreenReader';
import { Pressable } from '#/kit/buttons/Pressable';

import type { OptionChooserProps } from './OptionChooser.types';

export const coversField = true;

/**
 * An invisible picker over the whole component, so any tap opens the native list. The picker itself would also open it
 * on a slow drag, which should scroll, and close it at the end of a slow tap.
 */
export function OptionChooser({
  items,
  selectedValue,
  onChoose,
  disabled,
  accessibilityLabel,
}: OptionChooserProps) {
  const picker = useRef<Picker<string>>(null);
  const isScreenReaderOn = useScreenReader();
  const chosenLabel = items.find(({ value }) => value === selectedValue)?.label;
  return (
    <Pressable
      accessible={false}
      focusable={false}
      disabled={disabled}
      onPress={() => picker.current?.focus()}
      // TalkBack finds by touch only what takes touches.
      style={[StyleSheet.absoluteFill, { pointerEvents: isScreenReaderOn ? 'box-none' : 'box-only' }]}
    >
      <Picker
        ref={picker}
        mode="dropdown"
        // Long options can differ only at their end.
        numberOfLines={3}
        // Announced instead of the selected value.
        accessibilityLabel={joinNames(accessibilityLabel, chosenLabel)}
        enabled={!disabled}
        selectedValue={selectedValue}
        onValueChange={onChoose}
        style={styles.picker}
      >
        {items.map(({ label, value }) => (
          <Picker.Item key={value} label={label} value={value} />
        ))}
      </Picker>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // Screen readers skip fully transparent views.
  picker: { width: '100%', height: '100%', opacity: 0.01 },
});
