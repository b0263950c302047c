/*
 * Translates authored CSS into React Native styles. A style attribute is split into lower-case
 * declarations, each is looked up in a table of converters, and the usable results are merged in
 * order. Converters don't report bad input: they return an empty object or an undefined part,
 * which is dropped before merging. Image sizes use the same splitting and unit conversion, but
 * bypass the converters.
 */
import { processColor, type TextStyle } from 'react-native';

import { toLayoutSide } from '#/kit/text/textSides';
import type { FontStyles } from '#/kit/theme/fonts';
import { direction } from '#/platform/direction';

interface CssContext {
  fonts: FontStyles;
  /** The parent's font size, for relative units. */
  fontSize: number;
  /**
   * The direction of the text, which can differ from the layout direction of the app.
   */
  isRTL: boolean;
  /**
   * Names must be in lower case here, because they are compared with lower-cased properties.
   */
  ignoredStyles: ReadonlySet<string>;
}

type Converter = (value: string, context: CssContext) => TextStyle;

/**
 * In a Map, a unit such as "constructor" finds nothing, while a plain object would return an
 * inherited member.
 */
const UNITS = new Map([
  ['', 1],
  ['px', 1],
  ['pt', 4 / 3],
]);

/** A semicolon inside parentheses, as in `url(...)`, doesn't end a declaration. */
const DECLARATION = /(?:\([^)]*\)?|[^;(]+)+/g;

/** Returns undefined for keywords such as "auto", and for percentages of an unknown width. */
function toPoints(value: string, fontSize: number, percentOf?: number): number | undefined {
  // With a font size of 14, "12pt" gives 16, "1.5em" gives 21 and a bare "20" gives 20.
  const [, digits, unit = ''] = /^(-?[\d.]+)\s*([a-z%]*)$/i.exec(value) ?? [];
  // The pattern also lets through "1.2.3", which becomes NaN, and very long digit runs, which
  // become Infinity. Both are refused below.
  const amount = Number(digits);
  if (digits === undefined || !Number.isFinite(amount)) return undefined;
  if (unit === 'em' || unit === 'rem') return amount * fontSize;
  if (unit === '%') return percentOf === undefined ? undefined : (amount / 100) * percentOf;
  const points = UNITS.get(unit.toLowerCase());
  return points === undefined ? undefined : amount * points;
}

/** Negative sizes are ignored, as in CSS. */
const toSize = (points: number | undefined) => (points !== undefined && points >= 0 ? points : undefined);

/**
 * The authored string itself is returned; processColor only tells whether React Native can read
 * it.
 */
const toColor = (value: string) => (processColor(value) == null ? undefined : value);

/**
 * Each weight is mapped to one of four faces: 600 and above is bold, 500 medium, below 400 light,
 * and the rest regular. A word that is no known weight becomes NaN and changes nothing.
 */
function toFace(weight: string, fonts: FontStyles): TextStyle {
  const number = { normal: 400, bold: 700, bolder: 700, lighter: 300 }[weight] ?? Number(weight);
  if (!number) return {};
  if (number >= 600) return fonts.bold;
  if (number === 500) return fonts.medium;
  return number < 400 ? fonts.light : fonts.regular;
}

/**
 * React Native takes both lines as one combined value. A value that names neither line gives
 * "none".
 */
function toDecoration(value: string): TextStyle['textDecorationLine'] {
  const isUnderlined = value.includes('underline');
  if (!value.includes('line-through')) return isUnderlined ? 'underline' : 'none';
  return isUnderlined ? 'underline line-through' : 'line-through';
}

function toAlignment(value: string, isRTL: boolean): TextStyle {
  if (value === 'center' || value === 'justify') return { textAlign: value };
  // "start" and "end" follow the text's direction.
  return value === 'left' || value === 'right' ? { textAlign: toLayoutSide(value, isRTL) } : {};
}

/**
 * A bare number is a factor of the font size: at 14, both "1.5" and "150%" give 21, while "20px"
 * stays 20.
 */
function toLineHeight(value: string, fontSize: number): number | undefined {
  const factor = Number(value);
  return Number.isNaN(factor) ? toPoints(value, fontSize, fontSize) : factor * fontSize;
}

const isOneOf = <T extends string>(value: string, ...values: T[]): value is T =>
  values.some(known => known === value);

/**
 * Only the four single sides have converters, so a shorthand such as "margin: 5px" is ignored.
 */
function toSpaces(property: 'margin' | 'padding'): Record<string, Converter> {
  const toSide =
    (side: 'Top' | 'Bottom'): Converter =>
    (value, { fontSize }) => ({ [property + side]: toPoints(value, fontSize) });
  const toWritingSide =
    (side: 'left' | 'right'): Converter =>
    (value, { fontSize }) => ({
      // These are mirrored only by the app's layout direction.
      [property + (toLayoutSide(side, direction.isRTL()) === 'left' ? 'Left' : 'Right')]: toPoints(
        value,
        fontSize,
      ),
    });
  return {
    [`${property}-top`]: toSide('Top'),
    [`${property}-bottom`]: toSide('Bottom'),
    [`${property}-left`]: toWritingSide('left'),
    [`${property}-right`]: toWritingSide('right'),
  };
}

/** A Map, because the keys come from authors and could match `Object.prototype` members. */
const converters = new Map<string, Converter>(
  Object.entries({
    ...toSpaces('margin'),
    ...toSpaces('padding'),
    color: value => ({ color: toColor(value) }),
    // Only a value that is a colour as a whole counts. One that also holds an image address gives
    // undefined and is dropped.
    background: value => ({ backgroundColor: toColor(value) }),
    'background-color': value => ({ backgroundColor: toColor(value) }),
    'font-size': (value, { fontSize }) => ({ fontSize: toSize(toPoints(value, fontSize, fontSize)) }),
    'font-weight': (value, { fonts }) => toFace(value, fonts),
    'font-style': (value, { fonts }) => (isOneOf(value, 'italic', 'oblique') ? fonts.italic : {}),
    'letter-spacing': (value, { fontSize }) => ({ letterSpacing: toPoints(value, fontSize) }),
    'line-height': (value, { fontSize }) => ({ lineHeight: toSize(toLineHeight(value, fontSize)) }),
    'text-align': (value, { isRTL }) => toAlignment(value, isRTL),
    'text-decoration': value => ({ textDecorationLine: toDecoration(value) }),
    'text-decoration-line': value => ({ textDecorationLine: toDecoration(value) }),
    'text-transform': value =>
      isOneOf(value, 'uppercase', 'lowercase', 'capitalize', 'none') ? { textTransform: value } : {},
  }),
);

/**
 * For example, "Color: RED !important; background: url(a;b)" gives the pairs color, red and
 * background, url(a;b).
 */
function getDeclarations(css: string): [property: string, value: string][] {
  return (css.match(DECLARATION) ?? []).flatMap(declaration => {
    // Only the first colon separates, so an address in the value keeps its own.
    const colon = declaration.indexOf(':');
    if (colon < 0) return [];
    const value = declaration.slice(colon + 1).replace(/!\s*important/i, '');
    return [[declaration.slice(0, colon).trim().toLowerCase(), value.trim().toLowerCase()]];
  });
}

/** Infinite sizes crash on devices. */
const isUsable = (part: unknown) => (typeof part === 'number' ? Number.isFinite(part) : part !== undefined);

/** Converts a `style` attribute to the supported React Native styles. */
export function getCssStyle(css: string | undefined, context: CssContext): TextStyle {
  if (!css) return {};
  const style: TextStyle = {};
  for (const [property, value] of getDeclarations(css)) {
    if (context.ignoredStyles.has(property)) continue;
    const converted = Object.entries(converters.get(property)?.(value, context) ?? {});
    // Later declarations win, but only with usable parts: "font-size: 14px; font-size: auto" keeps
    // 14.
    Object.assign(style, Object.fromEntries(converted.filter(([, part]) => isUsable(part))));
  }
  return style;
}

/** A width or height of an image, from its `style` or its own attribute. */
export function getCssSize(
  attributes: Record<string, string>,
  side: 'width' | 'height',
  percentOf?: number,
): number | undefined {
  // The style goes before the attribute. If it holds "auto" or nothing for this side, the
  // attribute decides: a width of "50%" in a text 300 wide gives 150.
  const declared = getDeclarations(attributes.style ?? '').find(([property]) => property === side)?.[1];
  return toPoints(declared ?? '', 0, percentOf) ?? toPoints(attributes[side] ?? '', 0, percentOf);
}
