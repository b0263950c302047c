import type { BrowserContextOptions, LaunchOptions, Locator, Page } from 'playwright-core';

import { type Sandbox, startSandbox } from '../../sandbox/server';
import { launchBrowser } from './browser';
import { servePages } from './pages';

export const TIME_LIMIT = 30_000;

/** The exported app. Can be overridden to test another build. */
export const DIRECTORY = process.env.APP_DIRECTORY ?? 'build/web';

/** Waits for something that happens in the background, such as a request reaching the sandbox. */
export const until = async (page: Page, isDone: () => unknown, timeLimit = TIME_LIMIT) => {
  const end = Date.now() + timeLimit;
  while (!(await isDone())) {
    if (Date.now() > end) throw new Error(`Timed out waiting for ${isDone}`);
    await page.waitForTimeout(50);
  }
};

/** Waits until the app no longer takes a press for the second half of a double tap, which it ignores. */
export const endDoubleTap = (page: Page) => page.waitForTimeout(500);

/** Opening the database before the app does would create it without its stores. */
const READ_STORAGE = `indexedDB.databases().then(databases => new Promise(resolve => {
  if (databases.length === 0) return resolve('');
  indexedDB.open('orvanta').onsuccess = ({ target: { result: database } }) => {
    const transaction = database.transaction(['values', 'files']);
    const [values, files] = ['values', 'files'].map(name => transaction.objectStore(name));
    const reads = [values.getAllKeys(), values.getAll(), files.getAllKeys()];
    transaction.oncomplete = () => resolve(JSON.stringify([localStorage, ...reads.map(read => read.result)]));
    database.close();
  };
}))`;

/** Waits until the text is persisted, after which the page can safely be reloaded. */
export const untilStored = (page: Page, text: string) =>
  // A read fails when the app restarts itself meanwhile.
  until(page, async () => (await page.evaluate<string>(READ_STORAGE).catch(() => '')).includes(text)).catch(
    (cause: unknown) => Promise.reject(new Error(`The browser never stored ${text}`, { cause })),
  );

/** Turns the mouse wheel until a list has loaded and rendered the target. */
export const scrollUntil = (target: Locator) =>
  until(
    target.page(),
    async () => (await target.isVisible()) || target.page().mouse.wheel(0, 600),
    2 * TIME_LIMIT,
  );

/** Redirects the app's sandbox requests from the default ports to this test's ports. */
const redirectPortsTo = ({ api, socket }: Sandbox['urls']) => {
  const rules = { 1080: api, 3000: socket };
  const mapped = Object.entries(rules).map(([port, url]) => `MAP 127.0.0.1:${port} ${new URL(url).host}`);
  return `--host-resolver-rules=${mapped.join(',')}`;
};

/** Runs the app at phone size against its own sandbox. */
export const startJourney = async ({ args = [], ...options }: LaunchOptions = {}) => {
  const sandbox = await startSandbox({ host: '127.0.0.1', apiPort: 0, socketPort: 0 });
  const pages = await servePages(DIRECTORY);
  const browser = await launchBrowser({ ...options, args: [...args, redirectPortsTo(sandbox.urls)] });
  const { url } = pages;

  /** A page with a storage of its own, like another device. */
  const openDevice = async (options: BrowserContextOptions = {}) => {
    const page = await browser.newPage({
      baseURL: url,
      viewport: { width: 390, height: 844 },
      locale: 'en-US',
      ...options,
    });
    page.setDefaultTimeout(TIME_LIMIT);
    return {
      page,
      /** Opens the app signed in, in a fresh context, at any route, such as "/Training?trainingId=1". */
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
    };
  };

  return {
    ...(await openDevice()),
    openDevice,
    sandbox,
    url,

    /** Restores the sample data. Open pages are unloaded first, or their requests would reach the next test. */
    reset: async () => {
      for (const page of browser.contexts().flatMap(context => context.pages()))
        await page.goto('about:blank');
      sandbox.control.reset();
    },

    stop: async () => {
      await browser.close();
      pages.stop();
      await sandbox.stop();
    },
  };
};

export type Journey = Awaited<ReturnType<typeof startJourney>>;
