import {
  containsText,
  escapeHtml,
  escapeTypedText,
  formatForRichTextEditor,
  isLongEnoughToSearch,
  normalizeString,
} from './plainText';

it('converts typed text to editor HTML', () => {
  expect(formatForRichTextEditor('a\r\nb\rc\nd')).toBe('<p>a<br>b<br>c<br>d</p>');
  expect(formatForRichTextEditor('a\n')).toBe('<p>a<br></p>');
  expect(formatForRichTextEditor('   ')).toBe('<p></p>');
  expect(formatForRichTextEditor('<b>a</b>')).toBe('<p><b>a</b></p>');
  expect(formatForRichTextEditor(escapeTypedText('if a<b & c>d'))).toBe('<p>if a&lt;b &amp; c&gt;d</p>');
  expect(formatForRichTextEditor(undefined)).toBe('');
});

it('escapes text for HTML', () => {
  expect(escapeHtml(`<a href="x">O'Neil &amp;</a>`)).toBe(
    '&lt;a href=&quot;x&quot;&gt;O&#39;Neil &amp;amp;&lt;/a&gt;',
  );
  expect(escapeHtml(null)).toBe('');
});

it.each([
  [' Élodie ', 'elodie'],
  ['ĐÀ NẴNG', 'da nang'],
  ['Łódź Straße', 'lodz strasse'],
  ['한국어 が', '한국어 が'],
  ['L’accueil “Sud”', 'l\'accueil "sud"'],
  [null, ''],
])('compares %j as %j', (text, normalized) => {
  expect(normalizeString(text)).toBe(normalized);
});

it.each([
  ['Größe und Maß', 'MASS'],
  ['L’accueil', "l'acc"],
  ['„Süd“', '"Süd"'],
  ['İş Güvenliği', 'iş'],
  ['iş güvenliği', 'İŞ'],
  // What lower-casing makes of a capital with a dot.
  ['İş'.toLowerCase(), 'iş'],
])('finds in %j what was typed as %j', (name, search) => expect(containsText(name, search)).toBe(true));

it('does not find a letter without its accent', () => expect(containsText('Élodie', 'elo')).toBe(false));

it('searches from the third character on, and earlier in scripts with short names', () => {
  const searches = ['', 'an', 'ann', '李', 'あ', 'カ', '김'];
  expect(searches.filter(isLongEnoughToSearch)).toEqual(['ann', '李', 'あ', 'カ', '김']);
});
