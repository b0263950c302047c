import { DomUtils } from 'htmlparser2';
import type { ReactElement } from 'react';
import { Dimensions, View } from 'react-native';

import { HTMLView } from '#/kit/html/HTMLView';
import { parseRichText } from '#/kit/html/richTextTree';
import { metrics } from '#/kit/theme/metrics';

import { ThemedText } from './ThemedText';

const LINE_END = /<br\s*\/?>|<\/h[1-9]>|<\/p>/i;
const PARAGRAPH_START = /<p\b[^>]*>/i;
const TAG = /<[a-z/][^>]*>/i;

// A regular trailing space has no width.
const SPACE = '\u00a0';

const LINE_EDGE = /<(?:br|\/(?:p|div|li|h\d))\b/gi;
const LINKS_AND_MEDIA = ['a', 'img', 'video', 'iframe', 'table'];

/** The text for a screen reader to read in one go. Undefined if it has links or media to stop at. */
export function readQuestionBit(html: string): string | undefined {
  const nodes = parseRichText(html.replace(LINE_EDGE, ' $&'));
  if (DomUtils.existsOne(({ name }) => LINKS_AND_MEDIA.includes(name), nodes)) return undefined;
  return DomUtils.innerText(nodes).replace(/\s+/g, ' ').trim();
}

interface BitOptions {
  mediaMaxWidth?: number;
  isPlain: boolean;
}

function renderQuestionBitWords(
  line: string,
  lineKey: number,
  { mediaMaxWidth, isPlain }: BitOptions,
): ReactElement[] {
  if (TAG.test(line)) return [<HTMLView key={lineKey} html={line} mediaMaxWidth={mediaMaxWidth} />];

  const words = line.split(' ');
  return words.flatMap((word, position) => {
    const key = `${lineKey}-${position}`;
    const space = position < words.length - 1 ? SPACE : '';
    if (!word) return space ? [<ThemedText key={key}>{space}</ThemedText>] : [];
    return [
      <HTMLView
        key={key}
        html={word + space}
        mediaMaxWidth={mediaMaxWidth}
        useBaseFontTextBold={!isPlain}
        useBaseFontTextLarge={!isPlain}
      />,
    ];
  });
}

/** Renders part of a fill-in-the-blank question word by word, so it wraps around the blanks. */
export function renderQuestionBit(html: string, limitWidth = false, plainWeight = false): ReactElement[] {
  const lineWidth = Dimensions.get('window').width - 2 * metrics.PAGE_PADDING;
  const options = {
    mediaMaxWidth: limitWidth ? lineWidth - 2 * metrics.GRIDx2 : undefined,
    isPlain: plainWeight,
  };
  const lines = html.split(LINE_END).map(line => line.replace(PARAGRAPH_START, ''));
  return lines.flatMap((line, position) => {
    const words = line ? renderQuestionBitWords(line, position, options) : [];
    if (position === lines.length - 1) return words;
    // Full width, to force a line break.
    return [...words, <View key={`${position}-end`} style={{ width: lineWidth, height: 16 }} />];
  });
}
