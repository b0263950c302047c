import { Linter } from 'eslint';

import { hermesRules } from './hermesRules';

const lint = (code: string) =>
  new Linter({ configType: 'eslintrc' })
    .verify(code, { parserOptions: { ecmaVersion: 2024 }, rules: hermesRules })
    .map(({ ruleId }) => ruleId);

it.each([
  'window.open(url)',
  'document.title',
  'localStorage.getItem(key)',
  'globalThis.crypto.randomUUID()',
  'list.toSorted()',
  'list?.toReversed()',
  'list.with(0, item)',
  'Object.groupBy(list, getKey)',
  'Array.fromAsync(list)',
  'map.values().filter(Boolean)',
  'text.matchAll(pattern).toArray()',
  '/a/gv',
  'new RegExp(source, "v")',
  'new Intl.PluralRules("en")',
  'const { Segmenter } = Intl',
  'StyleSheet.create({ page: { paddingBottom: getBottomSpace() } })',
])('rejects %s', code => {
  expect(lint(code)).toEqual([expect.stringMatching(/^no-restricted-/)]);
});

it.each([
  'const window = useWindowDimensions(); window.width',
  'Object.values(record).filter(Boolean)',
  '[...map.values()].filter(Boolean)',
  'new Intl.Collator("en")',
  '/v/u',
])('allows %s', code => {
  expect(lint(code)).toEqual([]);
});
