import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { device } from '#/platform/device';

/** Shares of the font size. */
const ROOM_ABOVE = 0.12;
const ROOM_BELOW = 0.07;

const isNumber = (space: unknown): space is number => typeof space === 'number';

/**
 * The kit's lines are lower than its faces, and a text is cut off at its edges: iOS would take the accent from
 * "É", the others the tail from "g". This moves the edge outwards, and nothing around it.
 */
export function getLetterRoom(style: StyleProp<TextStyle>): TextStyle | undefined {
  const { fontSize, lineHeight, padding, margin, ...sides } = StyleSheet.flatten(style) ?? {};
  if (!fontSize || !lineHeight) return undefined;

  const isIos = device.system === 'ios';
  const { paddingVertical = padding, marginVertical = margin } = sides;
  const inside = (isIos ? sides.paddingTop : sides.paddingBottom) ?? paddingVertical ?? 0;
  const outside = (isIos ? sides.marginTop : sides.marginBottom) ?? marginVertical ?? 0;
  if (!isNumber(inside) || !isNumber(outside)) return undefined;

  const room = fontSize * (isIos ? ROOM_ABOVE : ROOM_BELOW);
  return isIos
    ? { paddingTop: inside + room, marginTop: outside - room }
    : { paddingBottom: inside + room, marginBottom: outside - room };
}
