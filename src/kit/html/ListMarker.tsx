/*
 * Draws the mark beside a list item: the number and a period in an "ol", and in other lists a
 * small shape that follows the base text's size and colour. The shape is read from the style
 * attribute of the list, not of the item.
 */
import { StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { getLetterRoom } from '#/kit/text/letterRoom';

import type { RichTextElement } from './richTextTree';

interface ListMarkerProps {
  list: RichTextElement;
  index: number;
  baseStyle: TextStyle;
  isRTL: boolean;
}

function getBulletStyle(css = '', { fontSize = 14, color = colors.text }: TextStyle): ViewStyle {
  // The default font size of 14 gives a bullet 5 points wide.
  const size = fontSize / 2.8;
  const box = { width: size, height: size };
  if (css.includes('list-style-type: square')) return { ...box, backgroundColor: color };
  // This radius is more than half of the side, so the box becomes a full circle.
  const round = { ...box, borderRadius: size };
  if (css.includes('list-style-type: circle')) return { ...round, borderWidth: 1, borderColor: color };
  return { ...round, backgroundColor: color };
}

/** A list item's number or bullet, centred on its first line. */
export function ListMarker({ list, index, baseStyle, isRTL }: ListMarkerProps) {
  // The index starts at 0, so the first item shows 1.
  const number = isRTL ? `.${index + 1}` : `${index + 1}.`;
  const isOrdered = list.name === 'ol';
  return (
    <View style={styles.marker}>
      {/* A bullet also gets a text element, to give it the height of a line. */}
      <Text aria-hidden={!isOrdered} allowFontScaling={false} style={[baseStyle, getLetterRoom(baseStyle)]}>
        {isOrdered ? number : '\u200b'}
      </Text>
      {!isOrdered && <View testID="bullet" style={getBulletStyle(list.attribs.style, baseStyle)} />}
    </View>
  );
}

const styles = StyleSheet.create({
  marker: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start' },
});
