import { useState } from 'react';
import type { TextInputProps } from 'react-native';

type FocusHandlers = Pick<TextInputProps, 'onFocus' | 'onBlur'>;

/** Whether a text input has the focus, and the handlers that tell, which call the owner's too. */
export function useFocus({ onFocus, onBlur }: FocusHandlers) {
  const [isFocused, setFocused] = useState(false);
  const handlers: FocusHandlers = {
    onFocus: event => {
      setFocused(true);
      onFocus?.(event);
    },
    onBlur: event => {
      setFocused(false);
      onBlur?.(event);
    },
  };
  return [isFocused, handlers] as const;
}
