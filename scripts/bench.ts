/**
 * Benchmarks the time to first screen (relative to an empty app on the same stack), the cost of a dispatch,
 * and how much persistence reads and writes.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';

import type { Browser, Page } from 'playwright-core';

import { startJourney } from '../tests/support/journey';
import { servePages } from '../tests/support/pages';
import { exportWeb } from './exportWeb';

const EMPTY = 'build/web-empty';
const ROUNDS = 9;

/** The app's deliberate delay before the first screen. */
const START_UP_PAUSE = 500;

const EMPTY_APP = `
  import { NavigationContainer } from '@react-navigation/native';
  import { createStackNavigator } from '@react-navigation/stack';
  import { configureStore, Tuple } from '@reduxjs/toolkit';
  import { registerRootComponent } from 'expo';
  import { Text } from 'react-native';
  import { GestureHandlerRootView } from 'react-native-gesture-handler';
  import { Provider } from 'react-redux';
  import createSagaMiddleware from 'redux-saga';

  const store = configureStore({ reducer: () => ({}), middleware: () => new Tuple(createSagaMiddleware()) });
  const Stack = createStackNavigator();
  const Screen = () => <Text>ready</Text>;

  registerRootComponent(() => (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <Provider store={store}>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen name="Only" component={Screen} />
          </Stack.Navigator>
        </NavigationContainer>
      </Provider>
    </GestureHandlerRootView>
  ));
`;

/** The baseline: an app with one line of text. */
const exportEmptyApp = () => {
  const project = 'build/emptyApplication';
  const expo = { name: 'empty', slug: 'empty', web: { bundler: 'metro' } };
  mkdirSync(project, { recursive: true });
  writeFileSync(`${project}/package.json`, JSON.stringify({ name: 'empty', main: 'index.js' }));
  writeFileSync(`${project}/app.json`, JSON.stringify({ expo }));
  writeFileSync(`${project}/index.js`, EMPTY_APP);
  writeFileSync(
    `${project}/metro.config.js`,
    `const config = require('expo/metro-config').getDefaultConfig(__dirname);
     module.exports = { ...config, watchFolders: [${JSON.stringify(resolve('node_modules'))}] };`,
  );
  exportWeb(EMPTY, project);
};

const median = (values: number[]) => [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;

/** Uses a new browser context per load, so there is no cache and no session. */
const timeToScreen = async (browser: Browser, url: string, usable: string) => {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  await page.goto(url, { waitUntil: 'commit' });
  await page.waitForSelector(usable);
  const time = await page.evaluate(() => performance.now());
  await context.close();
  return time;
};

const measureFirstScreen = async (browser: Browser, url: string, emptyUrl: string) => {
  const times = { app: [] as number[], empty: [] as number[] };
  for (let round = 0; round < ROUNDS; round += 1) {
    times.empty.push(await timeToScreen(browser, emptyUrl, 'text=ready'));
    times.app.push(await timeToScreen(browser, url, 'input'));
  }
  const [app, empty] = [median(times.app), median(times.empty)];
  console.log(
    `first usable screen      ${app.toFixed(0)} ms, empty app ${empty.toFixed(0)} ms: ` +
      `${(app / empty).toFixed(2)} times (aim: 1.5), ` +
      `${((app - START_UP_PAUSE) / empty).toFixed(2)} without the startup delay`,
  );
};

/** Runs in the page: finds the Redux store through its provider and records storage writes. */
const PROBE = `
  window.findStore = () => {
    const root = document.getElementById('root');
    const key = Object.keys(root).find(name => name.startsWith('__reactContainer$'));
    const find = fiber =>
      fiber && (fiber.memoizedProps?.store ?? find(fiber.child) ?? find(fiber.sibling) ?? undefined);
    return find(root[key]);
  };
  window.written = [];
  const { put } = IDBObjectStore.prototype;
  IDBObjectStore.prototype.put = function (value, name) {
    window.written.push({ name, size: value.length });
    return put.call(this, value, name);
  };
`;

const measureAction = async (page: Page) => {
  const microseconds = await page.evaluate<number>(`(() => {
    const store = findStore();
    const run = count => {
      const start = performance.now();
      for (let index = 0; index < count; index += 1) store.dispatch({ type: 'bench/nothing', payload: {} });
      return ((performance.now() - start) * 1000) / count;
    };
    run(20000);
    return run(20000);
  })()`);
  console.log(`one dispatched action    ${microseconds.toFixed(1)} µs (aim: under 50)`);
};

const reload = async (page: Page) => {
  await page.reload();
  await page.waitForSelector('input');
  return page.evaluate(() => performance.now());
};

const measureStorage = async (page: Page) => {
  const without = median([await reload(page), await reload(page), await reload(page)]);
  await page.evaluate(`(async () => {
    const items = Object.fromEntries(
      Array.from({ length: 10000 }, (_, id) => [id, { id, content: 'x'.repeat(1000) }]),
    );
    findStore().dispatch({ type: 'store/restored', payload: { slices: { steps: { items } } } });
    while (!written.some(({ name }) => name.startsWith('root/steps/'))) await new Promise(done => setTimeout(done, 50));
    // A read waits for the write transaction, which a reload would abort.
    const database = await new Promise(done => (indexedDB.open('orvanta').onsuccess = event => done(event.target.result)));
    await new Promise(done => (database.transaction('values').objectStore('values').count().onsuccess = done));
  })()`);
  const restored = median([await reload(page), await reload(page), await reload(page)]);
  console.log(
    `with 10 MB stored        ${restored.toFixed(0)} ms to the first screen, without ${without.toFixed(0)} ms: ` +
      `${(restored / without).toFixed(2)} times`,
  );

  const written = await page.evaluate<{ name: string; size: number }[]>(`(async () => {
    written.length = 0;
    const { steps } = findStore().getState();
    const items = { ...steps.items, 7: { ...steps.items[7], status: 'success' } };
    findStore().dispatch({ type: 'store/restored', payload: { slices: { steps: { ...steps, items } } } });
    await new Promise(done => setTimeout(done, 1000));
    return written;
  })()`);
  const list = written.map(({ name, size }) => `${name} (${size} characters)`).join(', ');
  console.log(`one changed step writes  ${list}`);
};

const main = async () => {
  console.log('Building the app and an empty baseline app');
  exportWeb('build/web');
  exportEmptyApp();
  const { page, url, stop } = await startJourney();
  const empty = await servePages(EMPTY);
  const browser = page.context().browser();
  if (browser) await measureFirstScreen(browser, url, empty.url);

  await page.addInitScript(PROBE);
  await page.goto('/');
  await page.waitForSelector('input');
  await measureAction(page);
  await measureStorage(page);

  empty.stop();
  await stop();
};

void main();
