import { execFileSync } from 'node:child_process';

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
 * The packaged browser is set up to read pages that no visitor's browser would let the application read, and to
 * run in one process, which ends with the first visitor.
 */
const UNWANTED_ARGUMENTS = /web-security|insecure-content|site-isolation|single-process|no-zygote/;

/** The browser that CHROMIUM_PATH names, else the one that the packages bring, else one that is installed. */
const findBrowser = async (): Promise<LaunchOptions> => {
  if (process.env.CHROMIUM_PATH) return { executablePath: process.env.CHROMIUM_PATH };
  if (process.platform === 'linux' && process.arch === 'x64') {
    return {
      executablePath: await bundledBrowser.executablePath(),
      args: bundledBrowser.args.filter(argument => !UNWANTED_ARGUMENTS.test(argument)),
    };
  }
  const installed = ['google-chrome', 'chromium', 'chromium-browser'].map(findOnPath).find(Boolean);
  return installed ? { executablePath: installed } : { channel: 'chrome' };
};

export const launchBrowser = async (options: LaunchOptions = {}): Promise<Browser> => {
  const found = await findBrowser();
  return chromium.launch({ ...found, ...options, args: [...(found.args ?? []), ...(options.args ?? [])] });
};
