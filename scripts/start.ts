/** Starts the local platform and the application in the browser. */
import { spawn } from 'node:child_process';

import { startSandbox } from '../sandbox/server';

const PORT = process.env.PORT ?? '8081';

const main = async () => {
  await startSandbox({ host: '0.0.0.0' });
  const bundler = spawn('npx', ['expo', 'start', '--web', '--port', PORT, ...process.argv.slice(2)], {
    stdio: 'inherit',
    env: { ...process.env, EXPO_PUBLIC_ENV: 'local', EXPO_NO_TELEMETRY: '1' },
  });
  bundler.on('exit', code => process.exit(code ?? 0));
  console.log(`
  The application:  http://localhost:${PORT}
  Sign in with      company tindral, user learner, password Welcome-2026
`);
};

void main();
