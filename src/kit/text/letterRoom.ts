import { PixelRatio, type StyleProp, StyleSheet, type TextStyle } from 'react-native';

import { device } from '#/platform/device';

/** A fraction of the font size. */
const ROOM = 0.12;
/** Below multiline text. More would reveal the top of the next, truncated line. */
const ROOM_BELOW_LINES = 0.07;
/** In points. React Native can round a paragraph's height down on iOS, which hides its last line. */
const ROUNDING_ROOM = device.system === 'ios' ? 0.1 : 0;

/** In points, and far below a pixel. Keeps a whole number of pixels whole when React Native rounds it down. */
const PRECISION_ROOM = 3e-6;

/** Android clips a text at its bottom padding unless the two fill the box to the pixel. */
const fitToPixels = (room: number, padding: number) =>
  device.system === 'android'
    ? PixelRatio.roundToNearestPixel(padding + room) + PRECISION_ROOM - padding
    : room;

const isNumber = (space: unknown) => typeof space === 'number';

/**
 * The kit's line heights are tighter than its fonts, which clips the accent of "É" and the descender of "g".
 * This extends the text's bounds without affecting layout.
 */
export function getLetterRoom(style: StyleProp<TextStyle>, numberOfLines = 0): TextStyle | undefined {
  const { fontSize = 0, lineHeight, padding, margin, ...sides } = StyleSheet.flatten(style) ?? {};
  const above = lineHeight ? fontSize * ROOM : 0;
  const below = lineHeight ? fontSize * (numberOfLines > 1 ? ROOM_BELOW_LINES : ROOM) : ROUNDING_ROOM;
  if (!below) return undefined;

  const { paddingVertical = padding ?? 0, marginVertical = margin ?? 0 } = sides;
  const { paddingTop = paddingVertical, paddingBottom = paddingVertical } = sides;
  const { marginTop = marginVertical, marginBottom = marginVertical } = sides;
  if (!isNumber(paddingTop) || !isNumber(paddingBottom) || !isNumber(marginTop) || !isNumber(marginBottom)) {
    return undefined;
  }
  const top = fitToPixels(above, paddingTop);
  const bottom = fitToPixels(below, paddingBottom);
  return {
    paddingTop: paddingTop + top,
    marginTop: marginTop - top,
    paddingBottom: paddingBottom + bottom,
    marginBottom: marginBottom - bottom,
  };
}
