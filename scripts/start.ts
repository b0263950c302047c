/**
 * Starts the local platform and the application, or the component gallery, in the browser. PORT chooses the
 * port of the page; arguments go to `expo start`.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer } from 'node:net';
import { setTimeout } from 'node:timers/promises';

import { explainFailure, runSandbox } from '../sandbox/run';
import { loadSettingsFiles } from '../sandbox/settings';

// Read here, the settings hold for the local platform as well, and the bundler does not list them all.
loadSettingsFiles();

const PORT = process.env.PORT ?? '8081';
const ADDRESS = `http://${process.env.SANDBOX_HOST ?? 'localhost'}:${PORT}`;

/** Fails on a port that is taken, where the bundler would move to another. */
const tryPort = async () => {
  const server = createServer().listen(Number(PORT));
  await once(server, 'listening');
  server.close();
  await once(server, 'close');
};

/** Without a terminal of its own the bundler offers no other ways to open the application, which would fail. */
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

/** Does nothing on a machine without a browser, where the bundler's own attempt would end it. */
const openPage = () => {
  const opener = process.env.BROWSER ?? (process.platform === 'darwin' ? 'open' : 'xdg-open');
  if (process.stdout.isTTY) spawn(opener, [ADDRESS], { stdio: 'ignore' }).on('error', () => {});
};

const answers = () => fetch(`${ADDRESS}/status`).then(Boolean, () => false);

const main = async () => {
  await tryPort();
  const { signIn } = await runSandbox();
  startBundler();
  // The bundler has much to say of itself: what matters comes last.
  while (!(await answers())) await setTimeout(500);
  const isGallery = process.env.EXPO_PUBLIC_PLAYGROUND === 'true';
  const lines = isGallery
    ? [`The gallery       ${ADDRESS}`]
    : [`The application   ${ADDRESS}`, `Sign in with      ${signIn}`];
  openPage();
  console.log(`\n  ${lines.join('\n  ')}\n`);
};

main().catch(explainFailure);
