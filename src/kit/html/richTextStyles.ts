import type { TextStyle } from 'react-native';

import type { FontStyles } from '#/kit/theme/fonts';
import { metrics } from '#/kit/theme/metrics';

export type StyleTable = Record<string, TextStyle>;

const SPACE = 1.6 * metrics.GRIDx1;

export const BLOCK_MARGIN = { marginTop: SPACE, marginBottom: SPACE };

/** Relative to the parent's font size. */
export const FONT_SCALES = new Map([
  ['h1', 2],
  ['h2', 1.5],
  ['h3', 1.17],
  ['h5', 0.83],
  ['h6', 0.67],
  ['small', 0.83],
  ['sub', 0.75],
  ['sup', 0.75],
]);

export function getTagsStyles(fonts: FontStyles, primary: string): StyleTable {
  const heading = { ...BLOCK_MARGIN, ...fonts.regular };
  return {
    h1: heading,
    h2: heading,
    h3: heading,
    h4: heading,
    h5: heading,
    h6: heading,
    p: BLOCK_MARGIN,
    ul: BLOCK_MARGIN,
    ol: BLOCK_MARGIN,
    video: BLOCK_MARGIN,
    img: BLOCK_MARGIN,
    hr: { ...BLOCK_MARGIN, height: 1, backgroundColor: '#CCC' },
    blockquote: { ...BLOCK_MARGIN, paddingLeft: metrics.GRIDx3, paddingRight: metrics.GRIDx3 },
    a: { color: primary, textDecorationLine: 'none' },
    em: fonts.italic,
    i: fonts.italic,
    strong: fonts.bold,
    b: fonts.bold,
    u: { textDecorationLine: 'underline' },
    ins: { textDecorationLine: 'underline' },
    s: { textDecorationLine: 'line-through' },
    strike: { textDecorationLine: 'line-through' },
    del: { textDecorationLine: 'line-through' },
    mark: { backgroundColor: '#ff0' },
  };
}

export const classesStyles: StyleTable = {
  'fr-text-gray': { color: '#aaa' },
  'fr-text-bordered': {
    ...BLOCK_MARGIN,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: '#222',
    paddingVertical: metrics.GRIDx2,
  },
  'fr-text-spaced': { letterSpacing: 1 },
  'custom-pre': { ...BLOCK_MARGIN, fontSize: 13, fontFamily: 'System', color: '#212529' },
};
