import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

/** A share of the font size. */
const ROOM = 0.12;
/** Below the last of several lines. More would show the tips of the next one, which is not to be seen. */
const ROOM_BELOW_LINES = 0.07;

const isNumber = (space: unknown) => typeof space === 'number';

/**
 * The kit's lines are lower than its faces, and a text is cut off at its edges, which takes the accent from "É" and
 * the tail from "g". This moves the edges outwards, and nothing around them.
 */
export function getLetterRoom(style: StyleProp<TextStyle>, numberOfLines = 0): TextStyle | undefined {
  const { fontSize, lineHeight, padding, margin, ...sides } = StyleSheet.flatten(style) ?? {};
  if (!fontSize || !lineHeight) return undefined;

  const { paddingVertical = padding ?? 0, marginVertical = margin ?? 0 } = sides;
  const { paddingTop = paddingVertical, paddingBottom = paddingVertical } = sides;
  const { marginTop = marginVertical, marginBottom = marginVertical } = sides;
  if (!isNumber(paddingTop) || !isNumber(paddingBottom) || !isNumber(marginTop) || !isNumber(marginBottom)) {
    return undefined;
  }
  const above = fontSize * ROOM;
  const below = fontSize * (numberOfLines > 1 ? ROOM_BELOW_LINES : ROOM);
  return {
    paddingTop: paddingTop + above,
    marginTop: marginTop - above,
    paddingBottom: paddingBottom + below,
    marginBottom: marginBottom - below,
  };
}
