import { useState } from 'react';

import { straightenQuotes } from '#/kit/text/plainText';
import { device } from '#/platform/device';

/**
 * The value and change handler of a text input whose text has to match something. iOS types curly quotes, and React
 * Native can't switch that off, so they are reported straight. The input itself keeps what was typed: changing it
 * would end a dictation, or the word that a Chinese keyboard is composing.
 */
export function useStraightQuotes(value: string, onChangeText: (text: string) => void, isOn = true) {
  const [typedText, setTypedText] = useState(value);
  const straighten = (text: string) => (isOn && device.system === 'ios' ? straightenQuotes(text) : text);
  return {
    value: straighten(typedText) === value ? typedText : value,
    onChangeText: (text: string) => {
      setTypedText(text);
      onChangeText(straighten(text));
    },
  };
}
