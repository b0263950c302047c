const { existsSync } = require('node:fs');

const withPackageFixes = require('./plugins/withPackageFixes');

// Test the packages that the app is built with.
withPackageFixes();

if (existsSync('.env')) process.loadEnvFile('.env');

// Time zone bugs don't show on a machine set to UTC.
process.env.TZ ??= 'America/New_York';

const modulesToCompile = [
  '(jest-)?react-native',
  '@react-native(-community|-firebase|-async-storage|-picker)?',
  '@react-navigation',
  '@preeternal',
  '@amplitude',
  '@sentry',
  '@noble',
  '@dr.pogodin',
  'expo(nent)?',
  '@expo(nent)?',
  'standard-navigation',
  'react-redux',
  '@reduxjs',
  'immer',
  'redux',
  'reselect',
  'yoga-layout',
].join('|');

// The native-projects check leaves a copy of package.json there.
const modulePathIgnorePatterns = ['<rootDir>/build/'];

const shared = {
  modulePathIgnorePatterns,
  moduleNameMapper: { '^#/(.*)$': '<rootDir>/src/$1' },
  transformIgnorePatterns: [`/node_modules/(?!(\\.pnpm|${modulesToCompile}))`],
  setupFiles: ['<rootDir>/src/platform/testing/nativeModules.ts', '<rootDir>/tests/unit/xmlHttpRequest.ts'],
  setupFilesAfterEnv: ['<rootDir>/tests/unit/timeouts.ts', '<rootDir>/tests/unit/mutedWarnings.ts'],
};

const device = name => ({
  ...shared,
  displayName: name,
  preset: `jest-expo/${name}`,
  setupFiles: [...shared.setupFiles, 'react-native-gesture-handler/jestSetup'],
  testMatch: [`<rootDir>/src/**/*.${name}.test.ts?(x)`, '<rootDir>/src/**/*.native.test.ts?(x)'],
});

/**
 * `thing.test.ts` runs once, as iOS; `thing.native.test.ts` as iOS and as Android; `thing.web.test.ts` as the
 * browser; tests of the sandbox and of the scripts as plain Node.
 */
module.exports = {
  projects: [
    {
      ...device('ios'),
      testMatch: ['<rootDir>/src/**/*.test.ts?(x)'],
      testPathIgnorePatterns: ['\\.(android|web)\\.test\\.tsx?$'],
    },
    device('android'),
    {
      ...shared,
      displayName: 'web',
      preset: 'jest-expo/web',
      testMatch: ['<rootDir>/src/**/*.web.test.ts?(x)'],
    },
    {
      displayName: 'node',
      testEnvironment: 'node',
      modulePathIgnorePatterns,
      testMatch: ['<rootDir>/{sandbox,scripts}/**/*.test.ts'],
      transform: {
        '\\.[jt]sx?$': ['babel-jest', { presets: ['babel-preset-expo'], caller: { name: 'node' } }],
      },
    },
  ],
};
