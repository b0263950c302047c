/** Runs all checks, in parallel where possible: `npm test [name ...]`. */
import { spawn } from 'node:child_process';

import { CORES } from './cores';

type Check = {
  name: string;
  command: string;
  /** How many cores it keeps busy. Default: 2. */
  cores?: number;
  env?: Record<string, string>;
  after?: string;
};

const LOCAL = { EXPO_PUBLIC_ENV: 'local' };
const bundle = (platform: string, directory = platform) =>
  `expo export --platform ${platform} --output-dir build/${directory}`;

// Journeys and unit tests have time limits, so each gets the machine to itself.
const checks: Check[] = [
  { name: 'browser bundle', command: bundle('web'), env: LOCAL },
  {
    name: 'lint',
    command:
      'eslint . --cache --cache-location node_modules/.cache/eslint/ --max-warnings 0 && npx prettier --check --cache .',
    cores: 1,
  },
  { name: 'types', command: 'tsc --noEmit', cores: 1 },
  { name: 'Android bundle', command: bundle('android') },
  { name: 'iOS bundle', command: bundle('ios') },
  {
    name: 'gallery bundle',
    command: bundle('web', 'gallery'),
    env: { ...LOCAL, EXPO_PUBLIC_PLAYGROUND: 'true' },
  },
  { name: 'native projects', command: 'tsx scripts/nativeProjects.ts', cores: 1 },
  { name: 'gallery journeys', command: 'tsx --test tests/gallery/*.test.ts', after: 'gallery bundle' },
  { name: 'unit tests', command: `jest --maxWorkers=${CORES - 1}`, cores: CORES },
  { name: 'journeys', command: 'tsx scripts/journeys.ts', cores: CORES, after: 'browser bundle' },
];

const coresOf = ({ cores = 2 }: Check) => cores;

const run = ({ name, command, env }: Check) =>
  new Promise<boolean>(resolve => {
    const start = Date.now();
    const child = spawn(`npx ${command}`, {
      shell: true,
      env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', FORCE_COLOR: '0', ...env },
    });
    let output = '';
    child.stdout.on('data', chunk => (output += chunk));
    child.stderr.on('data', chunk => (output += chunk));
    child.on('close', code => {
      const seconds = ((Date.now() - start) / 1000).toFixed(0);
      if (code !== 0) console.log(`\n${output.trimEnd()}\n`);
      console.log(`${code === 0 ? 'ok    ' : 'FAILED'}  ${name} (${seconds} s)`);
      resolve(code === 0);
    });
  });

const leaveOut = async ({ name, after }: Check) => {
  console.log(`FAILED  ${name} (there is no ${after})`);
  return false;
};

const main = async () => {
  const wanted = process.argv.slice(2);
  const names = checks.map(({ name }) => name);
  if (!wanted.every(name => names.includes(name))) {
    console.error(`The checks are: ${names.join(', ')}`);
    process.exit(1);
  }
  const needed = (check: Check) =>
    wanted.length === 0 ||
    wanted.includes(check.name) ||
    checks.some(other => other.after === check.name && wanted.includes(other.name));
  const waiting = checks.filter(needed);
  const results = new Map<string, boolean>();
  let busyCores = 0;

  await new Promise<void>(resolve => {
    const startNext = () => {
      if (waiting.length === 0 && busyCores === 0) resolve();
      while (busyCores < CORES) {
        const index = waiting.findIndex(
          check => busyCores + coresOf(check) <= CORES && (!check.after || results.has(check.after)),
        );
        const [check] = index < 0 ? [] : waiting.splice(index, 1);
        if (!check) return;
        busyCores += coresOf(check);
        const ready = !check.after || results.get(check.after);
        void (ready ? run(check) : leaveOut(check)).then(passed => {
          results.set(check.name, passed);
          busyCores -= coresOf(check);
          startNext();
        });
      }
    };
    startNext();
  });

  const passed = [...results.values()].filter(Boolean).length;
  console.log(`\n${passed} passed, ${results.size - passed} failed`);
  process.exit(passed === results.size ? 0 : 1);
};

void main();
