/**
 * Lets connected Android phones reach the sandbox at localhost, as Expo does for the dev server. An emulator
 * also has an address for this machine.
 */
import { execFileSync } from 'node:child_process';

import { loadSettingsFiles, readSocketPort } from '../sandbox/settings';

loadSettingsFiles();
const SANDBOX_PORTS = [1080, readSocketPort()];

const sdk = process.env.ANDROID_HOME;

const adb = (...args: string[]) =>
  execFileSync(sdk ? `${sdk}/platform-tools/adb` : 'adb', args, { encoding: 'utf8' });

try {
  for (const [, device = ''] of adb('devices').matchAll(/^(.+)\tdevice\b/gm)) {
    for (const port of SANDBOX_PORTS) adb('-s', device, 'reverse', `tcp:${port}`, `tcp:${port}`);
  }
} catch (error) {
  console.warn('A connected phone cannot reach the sandbox:', error instanceof Error ? error.message : error);
}
