import { useState } from 'react';
import type { TextInputProps } from 'react-native';

type FocusHandlers = Pick<TextInputProps, 'onFocus' | 'onBlur'>;

/** Tracks a text input's focus. The returned handlers also call the parent's. */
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
