import type { Page } from 'playwright-core';

import type { startJourney } from '../../tests/support/journey';

export type Journey = Awaited<ReturnType<typeof startJourney>>;

/**
 * Runs in the page before the app. Finds the Redux store, counts the bytes written to storage, and counts
 * the components that render on each screen while `renders` is set.
 */
export const PROBE = `
  const PERFORMED_WORK = 1;
  const countRenders = (fiber, screen) => {
    const name = fiber.memoizedProps?.route?.name ?? screen;
    if (fiber.flags & PERFORMED_WORK) renders[name] = (renders[name] ?? 0) + 1;
    if (fiber.child === fiber.alternate?.child) return;
    for (let child = fiber.child; child; child = child.sibling) countRenders(child, name);
  };
  const findStore = fiber => fiber && (fiber.memoizedProps?.store ?? findStore(fiber.child));
  window.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot(_, { current }) {
      window.store ??= findStore(current);
      if (window.renders) countRenders(current, 'navigators');
    },
  };

  window.written = 0;
  const { put } = IDBObjectStore.prototype;
  IDBObjectStore.prototype.put = function (value, name) {
    if (this.name === 'values') written += new TextEncoder().encode(name + value).length;
    return put.call(this, value, name);
  };
`;

export const report = (measure: string, result: string, aim?: { text: string; isMet: boolean }) => {
  const verdict = aim ? `  [${aim.isMet ? 'met' : 'MISSED'}: ${aim.text}]` : '';
  console.log(`${measure.padEnd(34)}${result}${verdict}`);
};

type TraceEvent = { name?: string; pid?: number; tid?: number; tdur?: number; args?: { name?: string } };

// Without the exclusion, every default category is recorded too, which slows the page and takes minutes to read.
const traceConfig = {
  includedCategories: ['disabled-by-default-devtools.timeline'],
  excludedCategories: ['*'],
};

/**
 * The duration in milliseconds of each task that the page's main thread ran during `work`. This is thread
 * time, which leaves out the time that other processes had the CPU.
 */
export const traceTasks = async (page: Page, work: () => Promise<unknown>) => {
  const browserTools = await page.context().newCDPSession(page);
  const events: TraceEvent[] = [];
  browserTools.on('Tracing.dataCollected', ({ value }) => events.push(...value));
  await browserTools.send('Tracing.start', { traceConfig });
  await work();
  const completion = new Promise<{ dataLossOccurred: boolean }>(resolve =>
    browserTools.once('Tracing.tracingComplete', resolve),
  );
  await browserTools.send('Tracing.end');
  const { dataLossOccurred } = await completion;

  const threadOf = ({ pid, tid }: TraceEvent) => `${pid}/${tid}`;
  const mainThreads = events.filter(({ args }) => args?.name === 'CrRendererMain').map(threadOf);
  const tasks = events.filter(event => event.name === 'RunTask' && mainThreads.includes(threadOf(event)));
  if (dataLossOccurred || tasks.length === 0) throw new Error('The trace is incomplete');
  return tasks.map(({ tdur = 0 }) => tdur / 1000);
};

export const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);

/** Waits until nothing has been written to storage for a second, and the last write is complete. */
export const untilWritten = (page: Page) =>
  page.evaluate(`(async () => {
    for (let before; before !== written; ) {
      before = written;
      await new Promise(done => setTimeout(done, 1000));
    }
    // A read waits for the write transaction.
    const database = await new Promise(done => (indexedDB.open('orvanta').onsuccess = event => done(event.target.result)));
    await new Promise(done => (database.transaction('values').objectStore('values').count().onsuccess = done));
    database.close();
  })()`);
