import type { Page } from 'playwright-core';

import { servePages } from '../../tests/support/pages';
import { EMPTY_DIRECTORY } from './emptyApp';
import { type Journey, report, sum, untilWritten } from './probe';

const ROUNDS = 7;

/** The title of a card on the learner's Home. */
const HOME_CARD = 'Your first season';

/** Notes in `shownAt` the time of the first frame that has the text, without polling from outside. */
const watchFor = (text: string) => `
  window.shownAt = new Promise(done => {
    const observer = new MutationObserver(() => {
      if (!document.getElementById('root')?.textContent.includes(${JSON.stringify(text)})) return;
      observer.disconnect();
      requestAnimationFrame(() => setTimeout(() => done(performance.now())));
    });
    observer.observe(document, { childList: true, subtree: true });
  });
`;

/** The phases of a start, each with the page's expression for the time at which it ends. */
const PHASES = {
  'loading and running scripts': `performance.getEntriesByType('navigation')[0].domContentLoadedEventEnd`,
  'stored state and app shell': `request('getCurrentUserLocale').startTime`,
  'three start-up requests': `request('getCompanyInfos').responseEnd`,
  'sign-in checks': `request('runChecksOnLogin').responseEnd`,
  'tabs and Home with its loader': `request('getUserUpcomingSessions').startTime`,
  "Home's requests": `request('getMyPathtrainings').responseEnd`,
  "rendering Home's content": `await shownAt`,
};

const readPhaseEnds = (page: Page) =>
  page.evaluate<number[]>(`(async () => {
    const request = path => performance.getEntriesByType('resource').find(({ name }) => name.includes(path));
    return [${Object.values(PHASES).join()}];
  })()`);

const timeStart = async (page: Page, url: string) => {
  const browserTools = await page.context().newCDPSession(page);
  await browserTools.send('Performance.enable');
  await page.goto(url);
  const time = await page.evaluate<number>('shownAt');
  const { metrics } = await browserTools.send('Performance.getMetrics');
  await browserTools.send('Performance.disable');
  return { time, cpu: 1000 * (metrics.find(({ name }) => name === 'ThreadTime')?.value ?? NaN) };
};

/** Times a signed-in start and the empty app's alternately, without an HTTP cache. The best round of each counts. */
export const measureStart = async ({ page, signIn, openDevice, url }: Journey) => {
  const emptyPages = await servePages(EMPTY_DIRECTORY);
  const { page: emptyPage } = await openDevice();
  await emptyPage.addInitScript(watchFor('ready'));
  await page.addInitScript(watchFor(HOME_CARD));
  await signIn();
  await page.evaluate('shownAt');
  await untilWritten(page);

  const rounds: (Record<'app' | 'empty', { time: number; cpu: number }> & { phaseEnds: number[] })[] = [];
  while (rounds.length < ROUNDS) {
    await page.goto('about:blank');
    const empty = await timeStart(emptyPage, emptyPages.url);
    await emptyPage.goto('about:blank');
    rounds.push({ empty, app: await timeStart(page, url), phaseEnds: await readPhaseEnds(page) });
  }
  emptyPages.stop();

  const compare = (field: 'time' | 'cpu') => {
    const app = Math.min(...rounds.map(round => round.app[field]));
    const empty = Math.min(...rounds.map(round => round.empty[field]));
    const ratio = app / empty;
    return {
      ratio,
      text: `${ratio.toFixed(2)} times the empty app (${app.toFixed(0)} / ${empty.toFixed(0)} ms)`,
    };
  };
  const { ratio, text } = compare('time');
  report('signed-in start', text, { text: 'at most 1.5', isMet: ratio <= 1.5 });
  const { phaseEnds } = rounds.reduce((best, round) => (round.app.time < best.app.time ? round : best));
  Object.keys(PHASES).forEach((phase, index) => {
    report(`  ${phase}`, `${((phaseEnds[index] ?? NaN) - (phaseEnds[index - 1] ?? 0)).toFixed(0)} ms`);
  });
  report("  the main thread's work in all", compare('cpu').text);
};

/** A language table is a module that defines a well-known key. */
const sizeOfLanguageTables = (script: string) =>
  sum(
    script
      .split('\n__d(')
      .filter(module => module.includes('something_went_wrong:'))
      .map(module => Buffer.byteLength(module)),
  );

export const measureScripts = async ({ page }: Journey) => {
  const responses: Promise<string>[] = [];
  page.on('response', response => {
    if (response.url().endsWith('.js')) responses.push(response.text());
  });
  await page.goto('/');
  await page.getByRole('textbox').first().waitFor();
  const scripts = await Promise.all(responses);
  const tables = sum(scripts.map(sizeOfLanguageTables)) / 1e6;
  const code = sum(scripts.map(script => Buffer.byteLength(script))) / 1e6 - tables;
  report(
    'JavaScript before sign-in',
    `${code.toFixed(2)} MB, and ${tables.toFixed(2)} MB of language tables`,
    {
      text: 'at most 2.6 MB',
      isMet: code <= 2.6,
    },
  );
};
