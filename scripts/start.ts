/**
 * Starts the sandbox and the app (or the component gallery) in the browser. PORT sets the dev server's port;
 * arguments are passed to `expo start`.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer } from 'node:net';
import { setTimeout } from 'node:timers/promises';

import { explainFailure, runSandbox } from '../sandbox/run';
import { loadSettingsFiles } from '../sandbox/settings';

// Loaded here so that the sandbox sees the settings too, and Expo doesn't print them all.
loadSettingsFiles();

const PORT = process.env.PORT ?? '8081';
const APP_URL = `http://${process.env.SANDBOX_HOST ?? 'localhost'}:${PORT}`;

/** Fails if the port is in use; Metro would silently pick another. */
const checkPortIsFree = async () => {
  const server = createServer().listen(Number(PORT));
  await once(server, 'listening');
  server.close();
  await once(server, 'close');
};

/** Runs without a TTY, so Expo doesn't offer shortcuts for opening the app that would fail. */
const startBundler = () => {
  const bundler = spawn('expo', ['start', '--port', PORT, ...process.argv.slice(2)], {
    stdio: ['ignore', 'pipe', 'inherit'],
    env: {
      ...process.env,
      EXPO_PUBLIC_ENV: 'local',
      EXPO_NO_DEPENDENCY_VALIDATION: '1',
      EXPO_NO_TELEMETRY: '1',
    },
  });
  bundler.stdout.pipe(process.stdout);
  bundler.on('exit', code => process.exit(code ?? 0));
  process.once('SIGTERM', () => bundler.kill());
};

/** Does nothing without a browser, where Expo's own attempt would crash the dev server. */
const openPage = () => {
  const opener = process.env.BROWSER ?? (process.platform === 'darwin' ? 'open' : 'xdg-open');
  if (process.stdout.isTTY) spawn(opener, [APP_URL], { stdio: 'ignore' }).on('error', () => {});
};

const isReady = () => fetch(`${APP_URL}/status`).then(Boolean, () => false);

const main = async () => {
  await checkPortIsFree();
  const { signIn } = await runSandbox();
  console.log('Starting the bundler...');
  startBundler();
  // Wait for Metro's startup output, so that ours comes last.
  while (!(await isReady())) await setTimeout(500);
  const isGallery = process.env.EXPO_PUBLIC_PLAYGROUND === 'true';
  const lines = isGallery
    ? [`Gallery        ${APP_URL}`]
    : [`App            ${APP_URL}`, `Sign in with   ${signIn}`];
  openPage();
  console.log(`\n  ${lines.join('\n  ')}\n`);
  console.log('  The page stays blank while its first bundle builds, which takes about half a minute.');
  if (!isGallery)
    console.log('  The first sign-in shows a spinner for up to a minute, while a second one builds.');
  console.log();
};

main().catch(explainFailure);
