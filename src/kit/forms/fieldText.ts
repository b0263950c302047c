import type { TextInputProps, TextStyle } from 'react-native';

import { colors } from '#/core/colors';
import { isRTLMode } from '#/core/i18n/locales';
import { fontsScales } from '#/kit/theme/fontsScales';

export const fieldTextStyle: TextStyle = {
  color: colors.text,
  fontSize: fontsScales.default.fontSize,
  // Border and background indicate focus. Browsers draw the `auto` outline style at any width.
  outlineWidth: 0,
  outlineStyle: 'solid',
  ...(isRTLMode() && { textAlign: 'right' }),
};

/** Props shared by the styled text inputs. Like other text, they ignore the system font scale. */
export const fieldTextProps: TextInputProps = {
  allowFontScaling: false,
  underlineColorAndroid: 'transparent',
  selectionColor: colors.baliHaiGrey,
  placeholderTextColor: colors.heatherGrey,
};
