import type { LaunchOptions, Page } from 'playwright-core';

import { type Sandbox, startSandbox } from '../../sandbox/server';
import { launchBrowser } from './browser';
import { servePages } from './pages';

const PAGE_PORT = 8080;
const TIME_LIMIT = 15_000;

/** The exported application; a trial can name another export. */
const DIRECTORY = process.env.APPLICATION_DIRECTORY ?? 'build/web';

/** From then on the page may be left or reloaded: the browser keeps this text for the application. */
export const untilStored = async (page: Page, text: string) => {
  const end = Date.now() + TIME_LIMIT;
  while (Date.now() < end) {
    const storage = await page.context().storageState({ indexedDB: true });
    if (JSON.stringify(storage).includes(text)) return;
    await page.waitForTimeout(50);
  }
  throw new Error(`The browser never stored ${text}`);
};

/**
 * The application on a phone's screen and a local platform, both at an address that no other journey uses, such
 * as 127.0.2.1.
 */
export const startJourney = async (host: string, options?: LaunchOptions) => {
  const sandbox: Sandbox = await startSandbox({ host });
  const pages = await servePages(DIRECTORY, host, PAGE_PORT);
  const browser = await launchBrowser(options);
  const url = `http://${host}:${PAGE_PORT}`;
  const page = await browser.newPage({ baseURL: url, viewport: { width: 390, height: 844 } });
  page.setDefaultTimeout(TIME_LIMIT);

  return {
    page,
    sandbox,
    url,

    /** Opens the application as a learner on a new phone, at any route, such as "/Training?trainingId=1". */
    signIn: async (username = 'learner', route = '/') => {
      await page.goto('about:blank');
      const browserTools = await page.context().newCDPSession(page);
      await browserTools.send('Storage.clearDataForOrigin', { origin: url, storageTypes: 'all' });
      const address = new URL(route, url);
      const token = sandbox.control.issueToken(username);
      address.searchParams.set('link', `${url}/mobileauth?token=${token}`);
      await page.goto(address.href);
      await untilStored(page, `\\"username\\":\\"${username}\\"`);
    },

    stop: async () => {
      await browser.close();
      pages.closeAllConnections();
      pages.close();
      await sandbox.stop();
    },
  };
};
