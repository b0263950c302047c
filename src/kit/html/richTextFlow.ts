import type { TextStyle, ViewStyle } from 'react-native';

import { getStartSide } from '#/kit/text/textSides';
import type { FontStyles } from '#/kit/theme/fonts';
import { fontsScales } from '#/kit/theme/fontsScales';

import { getCssStyle } from './cssStyles';
import type { Span } from './lineContent';
import { FONT_SCALES, type StyleTable } from './richTextStyles';
import { getClasses, type RichTextElement } from './richTextTree';

export interface RichTextContext {
  staticContentMaxWidth: number;
  baseStyle: TextStyle;
  tagsStyles: StyleTable;
  classesStyles: StyleTable;
  ignoredStyles: ReadonlySet<string>;
  fonts: FontStyles;
  isStepScreen: boolean;
  onLongPressLink?: () => void;
}

/** What an element's children inherit. */
export interface Flow {
  context: RichTextContext;
  text: TextStyle;
  spans: readonly Span[];
  isRTL: boolean;
  isUppercase: boolean;
  isPreformatted: boolean;
  /** Inside a list, the list controls block spacing. */
  isInList: boolean;
}

/** Android throws on a font size of 0. */
const MIN_FONT_SIZE = 1;
const BOX_PROPERTY = /^(?:margin|padding|border|direction|height)/;

function getElementStyle(element: RichTextElement, { context, text, isRTL }: Flow): TextStyle {
  const fontSize = text.fontSize ?? fontsScales.default.fontSize;
  const scale = FONT_SCALES.get(element.name);
  const known: TextStyle = {
    ...(scale && { fontSize: fontSize * scale }),
    ...context.tagsStyles[element.name],
  };
  for (const name of getClasses(element)) Object.assign(known, context.classesStyles[name]);
  const css = getCssStyle(element.attribs.style, {
    fonts: context.fonts,
    fontSize: known.fontSize ?? fontSize,
    isRTL,
    ignoredStyles: context.ignoredStyles,
  });
  const style = { ...known, ...css };
  if (style.fontSize === undefined) return style;
  if (style.fontSize <= MIN_FONT_SIZE) return { ...style, fontSize: MIN_FONT_SIZE };
  // Some authors zero the parent's size to remove white space; its line height is then no ratio to scale by.
  if (fontSize <= MIN_FONT_SIZE || !text.lineHeight || style.lineHeight) return style;
  return { ...style, lineHeight: (text.lineHeight / fontSize) * style.fontSize };
}

/** Splits a style into box properties and inherited text properties. */
function splitStyle(
  { backgroundColor, ...style }: TextStyle,
  isInList: boolean,
): [box: ViewStyle, text: TextStyle] {
  const entries = Object.entries(style);
  const box: ViewStyle = Object.fromEntries(entries.filter(([property]) => BOX_PROPERTY.test(property)));
  const text: TextStyle = Object.fromEntries(entries.filter(([property]) => !BOX_PROPERTY.test(property)));
  if (backgroundColor) box.backgroundColor = backgroundColor;
  if (isInList) return [{ ...box, marginTop: 0, marginBottom: 0 }, text];
  return [box, text];
}

const readDirection = ({ attribs }: RichTextElement, isRTL: boolean) => {
  const declared = attribs.dir ?? /(?:^|[;\s])direction:\s*(\w+)/i.exec(attribs.style ?? '')?.[1];
  return declared === 'rtl' || (declared !== 'ltr' && isRTL);
};

export function enterInline(element: RichTextElement, flow: Flow): Flow {
  const style = getElementStyle(element, flow);
  const { href } = element.name === 'a' ? element.attribs : {};
  const isPlain = !href && Object.keys(style).length === 0;
  return {
    ...flow,
    text: { ...flow.text, ...style },
    spans: isPlain ? flow.spans : [...flow.spans, { style, href }],
    isUppercase: flow.isUppercase || getClasses(element).includes('fr-text-uppercase'),
  };
}

export function enterBlock(element: RichTextElement, flow: Flow): [box: ViewStyle, inner: Flow] {
  const isRTL = readDirection(element, flow.isRTL);
  const [box, text] = splitStyle(getElementStyle(element, { ...flow, isRTL }), flow.isInList);
  const turn = isRTL !== flow.isRTL;
  if (turn) box.direction = isRTL ? 'rtl' : 'ltr';
  return [
    box,
    {
      ...flow,
      text: { ...flow.text, ...(turn && { textAlign: getStartSide(isRTL) }), ...text },
      // The other spans are already in the text style, but links must be kept.
      spans: flow.spans.filter(({ href }) => href),
      isRTL,
      isUppercase: flow.isUppercase || getClasses(element).includes('fr-text-uppercase'),
      isPreformatted: flow.isPreformatted || getClasses(element).includes('custom-pre'),
    },
  ];
}
