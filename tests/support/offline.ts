import { existsSync } from 'node:fs';
import { extname, join } from 'node:path';

import type { Page } from 'playwright-core';

import { DIRECTORY } from './journey';

/** Chromium reports a page that was loaded under its offline emulation as online. */
const REMEMBER_OFFLINE = `
  if (window === top && location.protocol === 'http:') {
    Object.defineProperty(navigator, 'onLine', { configurable: true, get: () => !sessionStorage.isOffline });
  }
`;

/** Cuts the network. The app's own files stay available, as on a device, so `page.reload()` is a restart. */
export const goOffline = async (page: Page) => {
  const { origin } = new URL(page.url());
  await page.context().route(`${origin}/**`, route => {
    const { pathname } = new URL(route.request().url());
    const path = join(DIRECTORY, extname(pathname) ? pathname : 'index.html');
    return existsSync(path) ? route.fulfill({ path }) : route.abort();
  });
  // A page that came from the route above no longer counts as local, and needs this to reach the sandbox.
  await page.context().grantPermissions(['local-network-access']);
  await page.addInitScript({ content: REMEMBER_OFFLINE });
  await page.context().setOffline(true);
  await page.evaluate(
    `${REMEMBER_OFFLINE}; sessionStorage.isOffline = true; dispatchEvent(new Event('offline'))`,
  );
};

export const goOnline = async (page: Page) => {
  await page.context().setOffline(false);
  await page.context().unrouteAll({ behavior: 'wait' });
  await page.evaluate(`delete sessionStorage.isOffline; dispatchEvent(new Event('online'))`);
};

/** Without a pointer: when Playwright retries a click, it scrolls the training's tabs to another page. */
const pressInStepsTab = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, disabled: false }).dispatchEvent('click');

export const openStep = (page: Page, title: string) => pressInStepsTab(page, new RegExp(`^${title}`));

/** Presses a step's download button in the steps tab, and waits until the download has ended. */
export const download = async (page: Page, title: string) => {
  const name = `Download: ${title}`;
  await pressInStepsTab(page, name);
  await page
    .getByRole('button', { name })
    .and(page.locator('[aria-busy="false"]'))
    .waitFor({ timeout: 60_000 });
};

/** The entries of one of the app's IndexedDB stores. Files come back as empty objects. */
export const readStorage = (page: Page, store: 'values' | 'files') =>
  page.evaluate<[key: string, value: unknown][]>(`new Promise(resolve => {
    indexedDB.open('orvanta').onsuccess = ({ target: { result: database } }) => {
      const store = database.transaction('${store}').objectStore('${store}');
      const [keys, values] = [store.getAllKeys(), store.getAll()];
      values.onsuccess = () => resolve(keys.result.map((key, index) => [key, values.result[index]]));
      database.close();
    };
  })`);
