import { StyleSheet, Text, View, type StyleProp, type TextProps, type TextStyle } from 'react-native';

import { colors } from '#/core/colors';
import { iconFontGlyphMap } from '#/fonts/icons/iconFontGlyphMap';
import type { IconName } from '#/fonts/icons/IconName';

import { fontsScales } from './fontsScales';

export type { IconName };

type IconProps = Omit<TextProps, 'children' | 'style'> & {
  name: IconName;
  size?: number;
  color?: string;
  /** White on a filled disc of `color`; `style` then goes to the disc. */
  reverse?: boolean;
  style?: StyleProp<TextStyle>;
};

const UNKNOWN_GLYPH = '?';

const glyphs = new Map<string, string>(
  iconFontGlyphMap.icons.map(({ properties }) => [properties.name, String.fromCodePoint(properties.code)]),
);

/** Hidden from screen readers, which cannot pronounce a glyph, unless it has a label of its own. */
function getAccessibilityProps(label?: string): TextProps {
  return label ? { accessibilityRole: 'image' } : { 'aria-hidden': true };
}

export function Icon({
  name,
  size = fontsScales.default.fontSize,
  color = colors.text,
  reverse = false,
  style,
  ...textProps
}: IconProps) {
  const glyph = (
    <Text
      allowFontScaling={false}
      selectable={false}
      {...getAccessibilityProps(textProps.accessibilityLabel ?? textProps['aria-label'])}
      {...textProps}
      style={[styles.glyph, { fontSize: size, color: reverse ? colors.white : color }, !reverse && style]}
    >
      {glyphs.get(name) ?? UNKNOWN_GLYPH}
    </Text>
  );
  if (!reverse) return glyph;
  const disc = { width: size * 2, height: size * 2, borderRadius: size, backgroundColor: color };
  return <View style={[styles.disc, disc, style]}>{glyph}</View>;
}

const styles = StyleSheet.create({
  glyph: { fontFamily: 'icon', fontWeight: 'normal', fontStyle: 'normal', includeFontPadding: false },
  disc: { alignItems: 'center', justifyContent: 'center' },
});
