const expo = require('eslint-config-expo/flat');
const { defineConfig } = require('eslint/config');

/** Imports point one way: platform <- core <- kit <- modules <- core/root. */
const layers = [
  { files: ['src/platform/**'], mayNotImport: ['core', 'kit', 'modules'] },
  { files: ['src/core/**'], ignores: ['src/core/root/**'], mayNotImport: ['core/root', 'kit', 'modules'] },
  { files: ['src/kit/**'], mayNotImport: ['core/root', 'modules'] },
  { files: ['src/modules/**'], mayNotImport: ['core/root'] },
  { files: ['sandbox/**'], mayNotImport: [''] },
];

const oneWay = layers.map(({ files, ignores = [], mayNotImport }) => ({
  files,
  ignores: [...ignores, '**/*.test.*', 'src/core/store/state.ts'],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: mayNotImport.map(layer => ({
          group: [`#/${layer}${layer && '/'}**`, `#/${layer}`],
          message: 'Imports point one way: platform <- core <- kit <- modules <- core/root.',
        })),
      },
    ],
  },
}));

module.exports = defineConfig([
  { ignores: ['dist/**', 'build/**', 'ios/**', 'android/**', '.expo/**', 'src/fonts/**'] },
  expo,
  {
    rules: {
      'no-console': ['error', { allow: ['warn', 'error'] }],
      'import/no-unresolved': 'off',
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/consistent-type-imports': ['error', { fixStyle: 'inline-type-imports' }],
    },
  },
  { files: ['scripts/**', 'sandbox/**', 'tests/**'], rules: { 'no-console': 'off' } },
  {
    files: ['src/modules/**'],
    ignores: ['**/*.test.*'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          patterns: [
            { group: ['#/core/root/**'], message: 'Only the root knows the features.' },
            { group: ['#/modules/*/**'], message: 'Another feature is used through its index only.' },
          ],
        },
      ],
    },
  },
  ...oneWay.filter(({ files }) => !files.includes('src/modules/**')),
]);
