/** Starts the local platform and the application in the browser. */
import { spawn } from 'node:child_process';
import { setTimeout } from 'node:timers/promises';

import { explainFailure, runSandbox } from '../sandbox/run';

const PORT = process.env.PORT ?? '8081';
const ADDRESS = `http://localhost:${PORT}`;

const startBundler = () => {
  const bundler = spawn('npx', ['expo', 'start', '--web', '--port', PORT, ...process.argv.slice(2)], {
    stdio: 'inherit',
    env: { ...process.env, EXPO_PUBLIC_ENV: 'local', EXPO_NO_TELEMETRY: '1' },
  });
  bundler.on('exit', code => process.exit(code ?? 0));
};

const answers = () => fetch(`${ADDRESS}/status`).then(Boolean, () => false);

const main = async () => {
  const { signIn } = await runSandbox();
  startBundler();
  // The bundler has much to say of itself: what matters comes last.
  while (!(await answers())) await setTimeout(500);
  console.log(`\n  The application   ${ADDRESS}\n  Sign in with      ${signIn}\n`);
};

main().catch(explainFailure);
