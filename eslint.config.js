const { readdirSync } = require('node:fs');
const { resolve } = require('node:path');

const { defineConfig } = require('eslint/config');
const expo = require('eslint-config-expo/flat');

const features = readdirSync('src/modules');

const oneWay = (target, from) => ({
  target,
  from,
  message: 'Imports point one way: platform <- core <- kit <- modules <- core/root.',
});

const apart = (target, from) => ({
  target,
  from,
  message: 'The local platform stands beside the product.',
});

const zones = [
  oneWay('src/platform', ['src/core', 'src/kit', 'src/modules']),
  oneWay(['src/core/!(root)/**', 'src/core/*'], ['src/core/root', 'src/kit', 'src/modules']),
  oneWay('src/kit', ['src/core/root', 'src/modules']),
  oneWay('src/modules', 'src/core/root'),
  ...features.map(feature => ({
    target: `src/modules/${feature}`,
    from: `src/modules/!(${feature})/**`,
    except: [resolve('src/modules/*/index.ts')],
    message: 'Another feature is used through its index only.',
  })),
  apart('src', 'sandbox'),
  apart('sandbox', 'src'),
];

module.exports = defineConfig([
  { ignores: ['dist/**', 'build/**', 'ios/**', 'android/**', '.expo/**', 'src/fonts/**'] },
  expo,
  {
    rules: {
      'no-console': ['error', { allow: ['warn', 'error'] }],
      'import/no-unresolved': 'off',
      'import/order': [
        'error',
        {
          groups: ['builtin', 'external', 'internal', 'parent', 'sibling', 'index'],
          pathGroups: [{ pattern: '#/**', group: 'internal' }],
          'newlines-between': 'ignore',
          alphabetize: { order: 'asc', caseInsensitive: true },
        },
      ],
    },
  },
  {
    files: ['**/*.ts', '**/*.tsx'],
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/consistent-type-imports': ['error', { fixStyle: 'inline-type-imports' }],
    },
  },
  { files: ['scripts/**', 'sandbox/**', 'tests/**'], rules: { 'no-console': 'off' } },
  {
    files: ['src/**', 'sandbox/**'],
    // The state's type is known everywhere, though the state is put together in the root.
    ignores: ['**/*.test.*', 'src/core/store/state.ts'],
    rules: {
      'import/no-restricted-paths': ['error', { zones }],
      'import/no-cycle': ['error', { ignoreExternal: true, disableScc: true }],
    },
  },
]);
