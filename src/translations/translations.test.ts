/*
 * Checks the language tables against the English one. Nested tables are flattened to rows of
 * dotted path and text, and the checks collect the paths that break a rule, so a failure names the
 * texts concerned.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import { allowedLocales } from '#/core/i18n/locales';
import { translations } from '#/translations';
import { translationsEn } from '#/translations/en';
import { sameAsEnglish } from '#/translations/sameAsEnglish.fixture';

type Group = { [key: string]: string | Group };

const flatten = (group: Group, prefix = ''): [path: string, text: string][] =>
  Object.entries(group).flatMap(([key, value]) =>
    typeof value === 'string' ? [[prefix + key, value]] : flatten(value, `${prefix}${key}.`),
  );

/**
 * Sorted and without repeats, so a translation may reorder or repeat its placeholders. A text with
 * none gives an empty string, as a Set built from null is empty.
 */
const placeholdersOf = (text = '') => [...new Set(text.match(/{{\w+}}/g))].sort().join();

const INVISIBLE = /[\u00a0\u00ad\u061c\u2000-\u200f\u2028-\u202f\u205f-\u206f\u3000\ufeff]/;

const english = new Map(flatten(translationsEn));

it('has a table for every locale on offer', () => {
  // Locales that share a table shrink the set, and a missing table is filtered out, so either
  // makes the size too small.
  const tables = allowedLocales.map(locale => (translations[locale] ?? translations[locale.slice(0, 2)])?.());
  expect(new Set(tables.filter(Boolean)).size).toBe(allowedLocales.length);
});

describe.each(Object.entries(translations).filter(([code]) => code !== 'en'))('%s', (code, getTable) => {
  const rows = flatten(getTable());
  const pathsWhere = (isMatch: (text: string, path: string) => boolean) =>
    rows.filter(([path, text]) => isMatch(text, path)).map(([path]) => path);

  it('has the paths and placeholders of the English table, in its order', () => {
    expect(rows.map(([path]) => path)).toEqual([...english.keys()]);
    expect(pathsWhere((text, path) => placeholdersOf(text) !== placeholdersOf(english.get(path)))).toEqual(
      [],
    );
  });

  it('has no empty text, decomposed letter or unescaped invisible character', () => {
    expect(pathsWhere(text => text.trim() === '' || text !== text.normalize('NFC'))).toEqual([]);
    // Reads the source, because an escape has already become the character itself in the loaded
    // table.
    const lines = readFileSync(join(__dirname, `${code}.ts`), 'utf8').split('\n');
    expect(lines.filter(line => INVISIBLE.test(line))).toEqual([]);
  });

  it('equals English only where that is meant', () => {
    // Order counts: the fixture must list paths in table order. A language without an entry fails
    // even with no matches, as an empty list does not equal undefined.
    expect(pathsWhere((text, path) => text === english.get(path))).toEqual(sameAsEnglish[code]?.split(/\s+/));
  });
});
