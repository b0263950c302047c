import { existsSync } from 'node:fs';
import { extname, join } from 'node:path';

import type { Page } from 'playwright-core';

import { DIRECTORY } from './journey';

/** Cuts the network. The app's own files stay available, as on a device, so `page.reload()` is a restart. */
export const goOffline = async (page: Page) => {
  const { origin } = new URL(page.url());
  await page.context().route(`${origin}/**`, route => {
    const { pathname } = new URL(route.request().url());
    const path = join(DIRECTORY, extname(pathname) ? pathname : 'index.html');
    return existsSync(path) ? route.fulfill({ path }) : route.abort();
  });
  await page.context().setOffline(true);
  await page.waitForFunction(() => !navigator.onLine);
};

export const goOnline = async (page: Page) => {
  await page.context().setOffline(false);
  await page.context().unrouteAll({ behavior: 'wait' });
};

/** Presses a step's download button in the steps tab, and waits until the download has ended. */
export const download = async (page: Page, title: string) => {
  const button = page.getByRole('button', { name: `Download: ${title}` });
  await button.click();
  await button.and(page.locator('[aria-busy="false"]')).waitFor({ timeout: 60_000 });
};

/** Waits for something that the sandbox receives in the background. */
export const until = async (page: Page, isDone: () => unknown, timeLimit = 30_000) => {
  const end = Date.now() + timeLimit;
  while (!isDone()) {
    if (Date.now() > end) throw new Error(`Timed out waiting for ${isDone}`);
    await page.waitForTimeout(50);
  }
};
