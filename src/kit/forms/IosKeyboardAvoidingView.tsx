import { useEffect, useState } from 'react';
import { Keyboard, KeyboardAvoidingView, type KeyboardAvoidingViewProps } from 'react-native';

import { useFocusChange } from '#/core/navigation/useFocusChange';
import { device } from '#/platform/device';

import { hasSize } from './useKeyboard';

/**
 * Ends its content above the keyboard. On Android the whole app already does, so this would leave the room twice. On a
 * hidden screen, it would animate the layout of the visible one.
 */
export function IosKeyboardAvoidingView(props: KeyboardAvoidingViewProps) {
  const [isFocused, setIsFocused] = useState(true);
  const [hasKeyboardSize, setHasKeyboardSize] = useState(true);
  useFocusChange(setIsFocused);

  useEffect(() => {
    const subscription = Keyboard.addListener('keyboardWillShow', event =>
      setHasKeyboardSize(hasSize(event.endCoordinates)),
    );
    return () => subscription.remove();
  }, []);

  const isEnabled = device.system === 'ios' && isFocused && hasKeyboardSize;
  return <KeyboardAvoidingView {...props} behavior="padding" enabled={isEnabled} />;
}
