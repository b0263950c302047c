const HTML_ENTITIES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  "'": '&#39;',
  '"': '&quot;',
};

const toEntity = (character: string) => HTML_ENTITIES[character] ?? character;

export const escapeHtml = (text?: string | null): string => text?.replace(/[&<>'"]/g, toEntity) ?? '';

/** Escapes user input before it goes to `formatForRichTextEditor`. */
export const escapeTypedText = (text?: string | null): string => text?.replace(/[&<>]/g, toEntity) ?? '';

/** Converts typed text to the editor's HTML. Doesn't escape markup: see `escapeTypedText`. */
export const formatForRichTextEditor = (text?: string | null): string =>
  text ? `<p>${text.replace(/\r\n|\r|\n/g, '<br>').trim()}</p>` : '';

const ACCENTS = /[\u0300-\u036F]/g;

// Letters with strokes and ligatures, which Unicode normalisation doesn't decompose.
const BASE_LETTERS: Record<string, string> = {
  æ: 'ae',
  œ: 'oe',
  ß: 'ss',
  þ: 'th',
  ð: 'd',
  đ: 'd',
  ħ: 'h',
  ı: 'i',
  ł: 'l',
  ø: 'o',
};

export const straightenQuotes = (text: string): string =>
  text.replace(/[\u2018-\u201b]/g, "'").replace(/[\u201c-\u201f]/g, '"');

/** Removes the invisible placeholders that dictating on an iPhone can leave in a text. */
export const removeDictationMarks = (text: string): string => text.replaceAll('\uFFFC', '');

const MIN_SEARCH_LENGTH = 3;

/** Scripts in which a whole name can be one or two characters long. */
const SHORT_NAMES = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}]/u;

/** For searches that begin only after a few characters. */
export const isLongEnoughToSearch = (text: string): boolean =>
  text.length >= MIN_SEARCH_LENGTH || SHORT_NAMES.test(text);

/** In upper case, "ß" equals "SS". Turkish has a dot on the "I" there, which can be a character of its own. */
const foldCase = (text: string): string =>
  straightenQuotes(text)
    .toUpperCase()
    .replace(/İ|I\u0307/g, 'I');

/** Whether a name contains what was typed, whatever the case and the form of its quotes. */
export const containsText = (name: string, search: string): boolean =>
  foldCase(name).includes(foldCase(search));

/** Normalises for search: lower case, straight quotes, no accents, trimmed. */
export const normalizeString = (text?: string | null): string =>
  straightenQuotes(text ?? '')
    .toLowerCase()
    .trim()
    .normalize('NFD')
    .replace(ACCENTS, '')
    .normalize('NFC')
    .replace(/[æœßþðđħıłø]/g, letter => BASE_LETTERS[letter] ?? letter);
