import { type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { TextInput as NativeTextInput, type TextInputProps as NativeTextInputProps } from 'react-native';

import { removeDictationMarks, straightenQuotes } from '#/kit/text/plainText';
import { device } from '#/platform/device';

export interface TextInputProps extends NativeTextInputProps {
  /** For texts that have to match something: no added capitals, no autocorrection, straight quotes. */
  asTyped?: boolean;
  ref?: Ref<NativeTextInput>;
}

const asTypedProps: NativeTextInputProps = { autoCapitalize: 'none', autoCorrect: false };

/**
 * React Native can't prevent the curly quotes and dictation marks that iOS types, so the text is reported without them.
 * The input itself keeps what was typed: changing it would end a dictation, or the word that a Chinese keyboard is
 * composing.
 */
function useCleanText(
  { value, onChangeText }: NativeTextInputProps,
  hasStraightQuotes: boolean,
): NativeTextInputProps {
  const [typedText, setTypedText] = useState('');
  if (device.system !== 'ios') return { value, onChangeText };

  const clean = (text: string) => removeDictationMarks(hasStraightQuotes ? straightenQuotes(text) : text);
  return {
    value: clean(typedText) === value ? typedText : value,
    onChangeText: text => {
      setTypedText(text);
      onChangeText?.(clean(text));
    },
  };
}

/** React Native's text input, without its faults. The styled fields build on it. */
export function TextInput({ asTyped = false, ref, ...props }: TextInputProps) {
  const input = useRef<NativeTextInput>(null);
  useImperativeHandle<NativeTextInput | null, NativeTextInput | null>(ref, () => input.current, []);
  // iOS leaves quotes alone in a masked password: a curly one is part of it.
  const textProps = useCleanText(props, asTyped && !props.secureTextEntry);

  // When a focused input unmounts, React Native 0.86 leaves Android's keyboard open. A layout effect's cleanup still
  // runs before the native view is removed.
  useLayoutEffect(() => {
    const field = input.current;
    return () => {
      if (device.system === 'android') field?.blur();
    };
  }, []);

  return <NativeTextInput {...props} {...(asTyped && asTypedProps)} {...textProps} ref={input} />;
}
