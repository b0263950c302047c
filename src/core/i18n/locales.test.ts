import { checkLocale, containsRTLChars } from '#/core/i18n/locales';

it.each([
  ['pt-BR', 'pt-BR'],
  ['pt_BR', 'pt-PT'],
  ['pt-AO', 'pt-PT'],
  ['en-GB', 'en-US'],
  ['zh-Hant-TW', 'zh-CN'],
  ['fr', 'fr-FR'],
  ['sv-SE', 'en-US'],
])('maps %s to %s', (locale, served) => {
  expect(checkLocale(locale)).toBe(served);
});

it('detects Arabic anywhere in a string', () => {
  expect(containsRTLChars('Module 2: السلامة')).toBe(true);
  expect(containsRTLChars('Sécurité 中文 עברית')).toBe(false);
});
