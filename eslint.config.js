const { readdirSync } = require('node:fs');

const { defineConfig } = require('eslint/config');
const expo = require('eslint-config-expo/flat');

const { hermesRules } = require('./scripts/lint/hermesRules');
const { noCycle } = require('./scripts/lint/noCycle');

/** The features that each feature may import. One that is not listed imports none. Keep this free of cycles. */
const featureImports = {
  signup: ['signin'],
  trainings: ['learning'],
  quiz: ['learning'],
  sessions: ['learning'],
  catalog: ['community'],
  coach: ['legalDocuments'],
  push: ['community'],
  profile: ['learning', 'evaluations', 'signup'],
  paths: ['learning', 'trainings'],
  scorm: ['learning'],
  objectives: ['trainings', 'catalog'],
  trainingBoards: ['catalog', 'community'],
  steps: ['learning', 'trainings', 'quiz', 'scorm'],
  dashboard: ['learning', 'paths', 'news', 'coach'],
  // The step screen stays out of its index, which the root reducer loads.
  sprint: ['learning', 'steps', 'steps/screens/StepScreen.tsx'],
};

/** The store loads every `index.ts` at launch, so shared components are exported from `ui.ts`. */
const entryPoints = other => (other.includes('/') ? [other] : [`${other}/index.ts`, `${other}/ui.ts`]);

const featureZone = feature => {
  const allowed = featureImports[feature] ?? [];
  return {
    target: `src/modules/${feature}`,
    from: 'src/modules',
    except: [feature, ...allowed.flatMap(entryPoints)],
    message: `${feature} may import the index of: ${allowed.join(', ') || 'no other feature'}.`,
  };
};

const oneWay = (target, from) => ({
  target,
  from,
  message: 'Imports point one way: platform <- core <- kit <- modules <- root.',
});

const apart = (target, from) => ({ target, from, message: 'The app and the sandbox share no code.' });

const zones = [
  oneWay('src/platform', ['src/core', 'src/kit', 'src/modules', 'src/root']),
  oneWay('src/core', ['src/kit', 'src/modules', 'src/root']),
  oneWay('src/kit', ['src/modules', 'src/root']),
  oneWay('src/modules', 'src/root'),
  ...readdirSync('src/modules').map(featureZone),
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
      // These parse every imported module, which is slow. The type check finds the same errors.
      'import/export': 'off',
      'import/namespace': 'off',
    },
  },
  { files: ['src/**'], ignores: ['**/*.d.ts'], rules: { 'import/no-default-export': 'error' } },
  {
    files: ['index.ts', 'src/**'],
    ignores: ['**/*.web.*', '**/*.page.js', 'src/platform/browser/**', '**/*.test.*'],
    rules: hermesRules,
  },
  { files: ['scripts/**', 'sandbox/**', 'tests/**'], rules: { 'no-console': 'off' } },
  {
    files: ['src/**', 'sandbox/**'],
    // state.ts imports the root reducer's type, so that selectors in every layer can use it.
    ignores: ['**/*.test.*', 'src/core/store/state.ts'],
    plugins: { local: { rules: { 'no-cycle': noCycle } } },
    rules: {
      'import/no-restricted-paths': ['error', { zones }],
      'local/no-cycle': 'error',
    },
  },
]);
