import { i18n } from '#/core/i18n/i18n';

import { getTallLines } from './tallScripts';

const { locale } = i18n;
afterEach(() => {
  i18n.locale = locale;
});

it.each([
  ['th-TH', { fontSize: 20, lineHeight: 22 }, { lineHeight: 28 }],
  ['vi-VN', { fontSize: 20 }, { lineHeight: 28 }],
  ['ar-SA', { fontSize: 20, lineHeight: 30 }, { lineHeight: 30 }],
  ['de-DE', { fontSize: 20, lineHeight: 22 }, undefined],
])('in %s, gives %j the line height %j', (language, style, expected) => {
  i18n.locale = language;
  expect(getTallLines(style)).toEqual(expected);
});
