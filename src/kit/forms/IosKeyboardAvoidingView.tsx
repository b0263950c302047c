import { useState } from 'react';
import { KeyboardAvoidingView, type KeyboardAvoidingViewProps } from 'react-native';

import { useFocusChange } from '#/core/navigation/useFocusChange';
import { device } from '#/platform/device';

/**
 * Ends its content above the keyboard. On Android the whole app already does, so this would leave the room twice. On a
 * hidden screen, it would animate the layout of the visible one.
 */
export function IosKeyboardAvoidingView(props: KeyboardAvoidingViewProps) {
  const [isFocused, setIsFocused] = useState(true);
  useFocusChange(setIsFocused);
  return (
    <KeyboardAvoidingView {...props} behavior="padding" enabled={device.system === 'ios' && isFocused} />
  );
}
