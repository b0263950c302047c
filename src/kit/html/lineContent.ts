import type { ReactElement } from 'react';
import type { TextStyle } from 'react-native';

/** An inline element around a part of a line. */
export interface Span {
  style: TextStyle;
  href?: string;
}

/** A text or emoticon, with its enclosing inline elements from outermost to innermost. */
export interface Leaf {
  content: string | ReactElement;
  spans: readonly Span[];
  isBreak?: boolean;
}

const NO_BREAK_SPACE = '\u00a0';

function trimEnd(line: Leaf[]) {
  const last = line.at(-1);
  if (!last || last.isBreak || typeof last.content !== 'string' || !last.content.endsWith(' ')) return;
  line.pop();
  const content = last.content.slice(0, -1);
  if (content) line.push({ ...last, content });
}

function isAtSpace(line: Leaf[]) {
  const last = line.at(-1);
  return !last || last.isBreak || (typeof last.content === 'string' && last.content.endsWith(' '));
}

/** Collapses white space as a browser does. */
export function collapseSpaces(leaves: Leaf[]): Leaf[] {
  const line: Leaf[] = [];
  for (const leaf of leaves) {
    if (leaf.isBreak) trimEnd(line);
    if (leaf.isBreak || typeof leaf.content !== 'string') {
      line.push(leaf);
      continue;
    }
    const text = leaf.content.replace(/[ \t\r\n\f]+/g, ' ');
    const content = isAtSpace(line) ? text.replace(/^ /, '') : text;
    if (content) line.push({ ...leaf, content });
  }
  trimEnd(line);
  if (!line.at(-1)?.isBreak) return line;
  // A trailing break adds no line, but gives an otherwise empty paragraph its height.
  line.pop();
  return line.length > 0 ? line : [{ content: NO_BREAK_SPACE, spans: [] }];
}

/** Preformatted text keeps its white space, except line breaks next to its tags. */
export function trimLines(leaves: Leaf[]): Leaf[] {
  return leaves
    .map((leaf, index) => {
      if (typeof leaf.content !== 'string' || leaf.isBreak) return leaf;
      const text = index === 0 ? leaf.content.replace(/^\r?\n/, '') : leaf.content;
      return { ...leaf, content: index === leaves.length - 1 ? text.trimEnd() : text };
    })
    .filter(({ content }) => content);
}
