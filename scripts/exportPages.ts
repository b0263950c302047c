import { execFileSync } from 'node:child_process';
import { resolve } from 'node:path';

/** Writes the pages of the application, or of another project, as the browser gets them. */
export const exportPages = (directory: string, project = '.') =>
  execFileSync('expo', ['export', '--platform', 'web', '--output-dir', resolve(directory)], {
    cwd: project,
    env: { ...process.env, EXPO_PUBLIC_ENV: 'local', EXPO_NO_TELEMETRY: '1' },
    stdio: ['ignore', 'ignore', 'inherit'],
  });
