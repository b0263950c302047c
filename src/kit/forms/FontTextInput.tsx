import { getTallLines } from '#/kit/text/tallScripts';
import { useFontStyles } from '#/kit/theme/fonts';
import { fontsScales } from '#/kit/theme/fontsScales';

import { TextInput, type TextInputProps } from './TextInput';

/** An unstyled text input in the app's font. Unlike form fields, it follows the system font scale. */
export function FontTextInput({ style, ...props }: TextInputProps) {
  const fonts = useFontStyles();
  const textStyle = [fonts.regular, fontsScales.default, style];
  // A single-line input is as tall as its box, and iOS would draw a taller line off centre.
  return <TextInput {...props} style={[textStyle, props.multiline && getTallLines(textStyle)]} />;
}
