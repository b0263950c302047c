import type { ReactElement } from 'react';
import { Dimensions, View } from 'react-native';

import { HTMLView } from '#/kit/html/HTMLView';
import { metrics } from '#/kit/theme/metrics';

import { ThemedText } from './ThemedText';

const LINE_END = /<br\s*\/?>|<\/h[1-9]>|<\/p>/i;
const PARAGRAPH_START = /<p\b[^>]*>/i;
const TAG = /<[a-z/][^>]*>/i;

// A regular trailing space has no width.
const SPACE = '\u00a0';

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
