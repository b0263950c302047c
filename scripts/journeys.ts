/** Runs the journeys against build/web, the slowest first. `node --test` would start them alphabetically. */
import { readdirSync } from 'node:fs';
import { run } from 'node:test';
import { spec } from 'node:test/reporters';

import { CORES } from './cores';

const DIRECTORY = 'tests/journeys';
const SLOWEST = [
  'routes',
  'community',
  'scorm',
  'steps',
  'offline',
  'quiz',
  'trainings',
  'signin',
  'catalog',
];

const names = new Set([
  ...SLOWEST.map(name => `${name}.test.ts`),
  ...readdirSync(DIRECTORY).filter(name => name.endsWith('.test.ts')),
]);

run({
  files: [...names].map(name => `${DIRECTORY}/${name}`),
  concurrency: Math.ceil(0.75 * CORES),
})
  .on('test:fail', () => (process.exitCode = 1))
  .compose(new spec())
  .pipe(process.stdout);
