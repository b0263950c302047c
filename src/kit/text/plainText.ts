const HTML_ENTITIES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  "'": '&#39;',
  '"': '&quot;',
};

const toEntity = (character: string) => HTML_ENTITIES[character] ?? character;

export const escapeHtml = (text?: string | null): string => text?.replace(/[&<>'"]/g, toEntity) ?? '';

/** For text that a person typed, before it becomes the editor's HTML with `formatForRichTextEditor`. */
export const escapeTypedText = (text?: string | null): string => text?.replace(/[&<>]/g, toEntity) ?? '';

/** Typed text as the rich-text editor's HTML. Lets markup through: see `escapeTypedText`. */
export const formatForRichTextEditor = (text?: string | null): string =>
  text ? `<p>${text.replace(/\r\n|\r|\n/g, '<br>').trim()}</p>` : '';

const ACCENTS = /[\u0300-\u036F]/g;

// Letters whose stroke or ligature is part of them, so that no accent can be taken off.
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

/** The form in which names are compared in a search: no capitals, no accents, no blanks around. */
export const normalizeString = (text?: string | null): string =>
  text
    ?.toLowerCase()
    .trim()
    .normalize('NFD')
    .replace(ACCENTS, '')
    .normalize('NFC')
    .replace(/[æœßþðđħıłø]/g, letter => BASE_LETTERS[letter] ?? letter) ?? '';
