import type { Ref } from 'react';
import { TextInput, type TextInputProps } from 'react-native';

import { useFontStyles } from '#/kit/theme/fonts';
import { fontsScales } from '#/kit/theme/fontsScales';

interface FontTextInputProps extends TextInputProps {
  ref?: Ref<TextInput>;
}

/** A bare text input in the application's face; unlike the form fields it grows with the system's text size. */
export function FontTextInput({ style, ...props }: FontTextInputProps) {
  const fonts = useFontStyles();
  return <TextInput {...props} style={[fonts.regular, fontsScales.default, style]} />;
}
