import type { TextInputProps, TextStyle } from 'react-native';

import { colors } from '#/core/colors';
import { isRTLMode } from '#/core/i18n/locales';
import { fontsScales } from '#/kit/theme/fontsScales';

export const fieldTextStyle: TextStyle = {
  color: colors.text,
  fontSize: fontsScales.default.fontSize,
  // The border and the background show the focus. Browsers draw an outline of their own style at any width.
  outlineWidth: 0,
  outlineStyle: 'solid',
  ...(isRTLMode() && { textAlign: 'right' }),
};

/** What the styled text inputs have in common; like all other texts they keep their size. */
export const fieldTextProps: TextInputProps = {
  allowFontScaling: false,
  underlineColorAndroid: 'transparent',
  selectionColor: colors.baliHaiGrey,
  placeholderTextColor: colors.heatherGrey,
};
