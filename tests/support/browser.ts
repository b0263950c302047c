import { execFileSync } from 'node:child_process';
import { existsSync, mkdirSync, mkdtempSync, renameSync, rmSync } from 'node:fs';
import { join, resolve } from 'node:path';

import bundledBrowser from '@sparticuz/chromium';
import { type Browser, chromium, type LaunchOptions } from 'playwright-core';

const findOnPath = (name: string) => {
  try {
    return execFileSync('which', [name], { encoding: 'utf8' }).trim();
  } catch {
    return undefined;
  }
};

/**
 * The bundled Chromium defaults to disabled web security and to a single process, which exits with the first
 * context. It also emulates a GPU, which takes twice the CPU time of plain software rendering.
 */
const UNWANTED_ARGUMENTS =
  /web-security|insecure-content|site-isolation|single-process|no-zygote|gpu|angle|swiftshader/;

const CACHE = resolve('node_modules/.cache');
const UNPACKED_BROWSER = join(CACHE, 'browser');
const UNPACK = `import('@sparticuz/chromium').then(({ default: browser }) => browser.executablePath())`;

/**
 * Tests run in parallel: each unpacks to a temporary directory, and the first to finish moves it into place.
 */
const unpackBrowser = () => {
  if (!existsSync(UNPACKED_BROWSER)) {
    mkdirSync(CACHE, { recursive: true });
    const aside = mkdtempSync(`${UNPACKED_BROWSER}-`);
    execFileSync(process.execPath, ['--eval', UNPACK], { env: { ...process.env, TMPDIR: aside } });
    try {
      renameSync(aside, UNPACKED_BROWSER);
    } catch {
      rmSync(aside, { recursive: true });
    }
  }
  return join(UNPACKED_BROWSER, 'chromium');
};

/** Uses CHROMIUM_PATH, else the bundled Chromium, else an installed browser. */
const findBrowser = (): LaunchOptions => {
  if (process.env.CHROMIUM_PATH) return { executablePath: process.env.CHROMIUM_PATH };
  if (process.platform === 'linux' && process.arch === 'x64') {
    return {
      executablePath: unpackBrowser(),
      args: [...bundledBrowser.args.filter(argument => !UNWANTED_ARGUMENTS.test(argument)), '--disable-gpu'],
    };
  }
  const installed = ['google-chrome', 'chromium', 'chromium-browser'].map(findOnPath).find(Boolean);
  return installed ? { executablePath: installed } : { channel: 'chrome' };
};

export const launchBrowser = (options: LaunchOptions = {}): Promise<Browser> => {
  const found = findBrowser();
  return chromium.launch({ ...found, ...options, args: [...(found.args ?? []), ...(options.args ?? [])] });
};
