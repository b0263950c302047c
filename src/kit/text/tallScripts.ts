import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { fontsScales } from '#/kit/theme/fontsScales';

/** Languages whose stacked marks or full-height glyphs collide at the kit's line heights. */
const TALL_LANGUAGES = new Set(['ar', 'ja', 'ko', 'th', 'vi', 'zh']);
const TALL_LINE_HEIGHT = 1.4;

/** The extra style that a text needs in the current language, if any. */
export function getTallLines(style: StyleProp<TextStyle>): TextStyle | undefined {
  if (!TALL_LANGUAGES.has(i18n.locale.slice(0, 2))) return undefined;
  const { fontSize, lineHeight = 0 } = StyleSheet.flatten(style) ?? {};
  return fontSize ? { lineHeight: Math.max(lineHeight, Math.round(fontSize * TALL_LINE_HEIGHT)) } : undefined;
}

/** The height of one line of `ThemedText`, for layouts that reserve space for it. */
export const getLineHeight = (size: keyof typeof fontsScales) =>
  getTallLines(fontsScales[size])?.lineHeight ?? fontsScales[size].lineHeight;
