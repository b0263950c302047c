import type { DragWordsEntry } from '#/modules/learning';

// The list holds one slot per piece of text, then the word bank. The slot after the last piece is not a blank.

const swap = (entries: readonly DragWordsEntry[], from: number, to: number) =>
  entries.map((entry, index) => {
    const moved = index === from ? entries[to] : index === to && entries[from];
    return { ...(moved || entry), index };
  });

/** -1 when every blank is filled. */
export const findEmptyBlank = (entries: readonly DragWordsEntry[], pieces: number) =>
  entries.findIndex(({ data }, position) => position < pieces - 1 && !data);

/** Moves a word from the bank to the first empty blank. Returns nothing when there is none. */
export function placeWord(entries: readonly DragWordsEntry[], pieces: number, position: number) {
  const blank = findEmptyBlank(entries, pieces);
  return blank === -1 ? undefined : swap(entries, position, blank);
}

/** Moves the word in a blank to the last empty place of the bank. */
export const returnWord = (entries: readonly DragWordsEntry[], blank: number) =>
  swap(entries, blank, entries.map(({ data }) => data).lastIndexOf(''));
