import type { Ref } from 'react';
import { TextInput, type TextInputProps } from 'react-native';

import { useFontStyles } from '#/kit/theme/fonts';
import { fontsScales } from '#/kit/theme/fontsScales';

interface FontTextInputProps extends TextInputProps {
  ref?: Ref<TextInput>;
}

/** An unstyled text input in the app's font. Unlike form fields, it follows the system font scale. */
export function FontTextInput({ style, ...props }: FontTextInputProps) {
  const fonts = useFontStyles();
  return <TextInput {...props} style={[fonts.regular, fontsScales.default, style]} />;
}
