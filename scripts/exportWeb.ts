import { execFileSync } from 'node:child_process';
import { resolve } from 'node:path';

/** Exports the web build of the app, or of another project. */
export const exportWeb = (directory: string, project = '.') =>
  execFileSync('expo', ['export', '--platform', 'web', '--output-dir', resolve(directory)], {
    cwd: project,
    env: { ...process.env, EXPO_PUBLIC_ENV: 'local', EXPO_NO_TELEMETRY: '1' },
    stdio: ['ignore', 'ignore', 'inherit'],
  });
