import { memo } from 'react';
import { Text, type TextProps, type TextStyle } from 'react-native';

import { colors } from '#/core/colors';
import { useFontStyles } from '#/kit/theme/fonts';
import { fontsScales } from '#/kit/theme/fontsScales';
import type { FontWeightName } from '#/kit/theme/remoteFonts';
import { direction } from '#/platform/direction';

import { getLetterRoom } from './letterRoom';
import { getTallLines } from './tallScripts';
import { getOppositeSide, getStartSide } from './textSides';

type Align = 'left' | 'right' | 'center';

export interface ThemedTextProps extends TextPartProps {
  size?: keyof typeof fontsScales;
  align?: Align;
  underline?: boolean;
  useDefaultLineHeight?: boolean;
}

export interface TextPartProps extends TextProps {
  weight?: FontWeightName;
  color?: string;
}

/** "left" means the start of the line in any layout direction. */
function getTextAlign(align: Align): Align {
  if (align === 'center') return align;
  const start = getStartSide(direction.isRTL());
  return align === 'left' ? start : getOppositeSide(start);
}

function getScale(size: keyof typeof fontsScales, useDefaultLineHeight: boolean): TextStyle {
  if (!Object.hasOwn(fontsScales, size)) return {};
  const { fontSize, lineHeight } = fontsScales[size];
  return useDefaultLineHeight ? { fontSize } : { fontSize, lineHeight };
}

export const ThemedText = memo(function ThemedText({
  size = 'default',
  weight = 'regular',
  color = colors.text,
  align = 'left',
  underline = false,
  useDefaultLineHeight = false,
  style,
  ...props
}: ThemedTextProps) {
  const fonts = useFontStyles();
  const ownStyle: TextStyle = {
    ...fonts[weight],
    ...getScale(size, useDefaultLineHeight),
    color,
    textAlign: getTextAlign(align),
    ...(underline && { textDecorationLine: 'underline' }),
  };
  const tallLines = getTallLines([ownStyle, style]);
  const letterRoom = getLetterRoom([ownStyle, style, tallLines], props.numberOfLines);
  // A heading is a section's unless it says otherwise: level 1 is for the title of the screen.
  const level = props.role === 'heading' ? 2 : undefined;
  return (
    <Text
      allowFontScaling={false}
      aria-level={level}
      {...props}
      style={[ownStyle, style, tallLines, letterRoom]}
    />
  );
});

/**
 * A part of a text with another weight or colour. It leaves alignment and line height to the whole text,
 * because devices would apply those of one part to all of it.
 */
export function TextPart({ weight = 'regular', color = colors.text, style, ...props }: TextPartProps) {
  const fonts = useFontStyles();
  const { fontSize } = fontsScales.default;
  return <Text allowFontScaling={false} {...props} style={[fonts[weight], { fontSize, color }, style]} />;
}
