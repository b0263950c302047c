import * as localization from 'expo-localization';

import { deviceLocale } from './index';

it.each([
  ['pt-BR-u-fw-mon', 'pt-BR'],
  ['sr-Latn-RS-u-fw-mon-mu-celsius', 'sr-Latn-RS'],
  ['zh-Hans-CN', 'zh-Hans-CN'],
  ['es-419', 'es-419'],
  ['fr', 'fr'],
])('reads the language tag %s as %s', (languageTag, locale) => {
  const [first] = localization.getLocales();
  jest.spyOn(localization, 'getLocales').mockReturnValue([{ ...first, languageTag }]);
  expect(deviceLocale()).toBe(locale);
});
