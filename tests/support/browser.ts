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

/** Searched before the bundled libraries, which need glibc 2.34. */
const SYSTEM_LIBRARIES = ['/lib64', '/usr/lib64', '/lib/x86_64-linux-gnu', '/usr/lib/x86_64-linux-gnu'];

const CACHE = resolve('node_modules/.cache');
const UNPACKED_BROWSER = join(CACHE, 'chromium');
const UNPACK = `import('@sparticuz/chromium').then(({ default: browser }) => browser.executablePath())`;
/** The package unpacks its libraries only on AWS Lambda. */
const UNPACK_LIBRARIES = { AWS_EXECUTION_ENV: 'AWS_Lambda_nodejs20.x' };

/**
 * Tests run in parallel: each unpacks to a temporary directory, and the first to finish moves it into place.
 */
const unpackBrowser = () => {
  if (!existsSync(UNPACKED_BROWSER)) {
    mkdirSync(CACHE, { recursive: true });
    const aside = mkdtempSync(`${UNPACKED_BROWSER}-`);
    execFileSync(process.execPath, ['--eval', UNPACK], {
      env: { ...process.env, ...UNPACK_LIBRARIES, TMPDIR: aside },
    });
    try {
      renameSync(aside, UNPACKED_BROWSER);
    } catch {
      rmSync(aside, { recursive: true });
    }
  }
};

/** Uses CHROMIUM_PATH, else the bundled Chromium, else an installed browser. */
const findBrowser = (): LaunchOptions => {
  if (process.env.CHROMIUM_PATH) return { executablePath: process.env.CHROMIUM_PATH };
  if (process.platform === 'linux' && process.arch === 'x64') {
    unpackBrowser();
    return {
      executablePath: join(UNPACKED_BROWSER, 'chromium'),
      // A slim container has neither the libraries nor any font.
      env: {
        ...process.env,
        LD_LIBRARY_PATH: [...SYSTEM_LIBRARIES, join(UNPACKED_BROWSER, 'al2023/lib')].join(':'),
        XDG_DATA_HOME: join(UNPACKED_BROWSER, 'fonts'),
      },
      args: [...bundledBrowser.args.filter(argument => !UNWANTED_ARGUMENTS.test(argument)), '--disable-gpu'],
    };
  }
  const installed = ['google-chrome', 'chromium', 'chromium-browser'].map(findOnPath).find(Boolean);
  return installed ? { executablePath: installed } : { channel: 'chrome' };
};

export const launchBrowser = async (options: LaunchOptions = {}): Promise<Browser> => {
  try {
    const found = findBrowser();
    const args = [...(found.args ?? []), ...(options.args ?? [])];
    return await chromium.launch({ ...found, ...options, args });
  } catch (error) {
    console.error(`${error}\n
No browser could be started. Install Google Chrome or Chromium, or set CHROMIUM_PATH to its executable.`);
    // Throwing would leave the caller's servers open, and the tests would never end.
    process.exit(1);
  }
};
