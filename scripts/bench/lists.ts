import type { Page } from 'playwright-core';

import { offers } from '../../sandbox/features/catalog/offers';
import { trailReports } from '../../sandbox/features/community/sampleMessages';
import { tentQuizzes } from '../../sandbox/features/quiz/content/tents';
import { open } from '../../sandbox/features/quiz/openQuestion';
import { nextCard, startAnswering, stepRoute } from '../../tests/support/questions';
import { type Journey, report, traceTasks, untilWritten } from './probe';
import { LONG_TRAINING } from './steps';

const LONG_TASK = 50;

const reportTasks = async (measure: string, page: Page, work: () => Promise<unknown>) => {
  await untilWritten(page);
  const tasks = await traceTasks(page, work);
  const longest = tasks.reduce((a, b) => Math.max(a, b));
  const long = tasks.filter(time => time > LONG_TASK).length;
  report(measure, `longest task ${longest.toFixed(0)} ms, ${long} of ${tasks.length} over ${LONG_TASK} ms`, {
    text: 'none over',
    isMet: long === 0,
  });
};

/**
 * Flings the list in the middle of the screen, by most of a screen per frame, until the text appears. Pages
 * load on the way.
 */
const scrollTo = (page: Page, text: string) =>
  page.evaluate(`(async () => {
    let list = document.elementFromPoint(200, 500);
    while (list.scrollHeight <= list.clientHeight || getComputedStyle(list).overflowY !== 'auto') list = list.parentElement;
    for (let stillFrames = 0; !list.textContent.includes(${JSON.stringify(text)}); ) {
      const before = list.scrollTop;
      list.scrollTop += 600;
      stillFrames = list.scrollTop === before ? stillFrames + 1 : 0;
      if (stillFrames > 1000) throw new Error('The list is stuck at ' + before);
      await new Promise(requestAnimationFrame);
    }
  })()`);

/** Repeats the sandbox's sample records until there are `length` of them. */
const grow = <Item>(items: Item[], length: number, copy: (item: Item, index: number) => Item) => {
  for (const item of items) if (items.length < length) items.push(copy(item, items.length));
};

export const measureCatalog = async ({ page, signIn }: Journey) => {
  grow(offers, 5000, (offer, index) => ({ ...offer, id: 100_000 + index }));
  await signIn('learner', '/Catalog');
  await page.getByText('All trainings').waitFor();
  await reportTasks('scrolling 5,000 catalog cards', page, () => scrollTo(page, 'No more trainings'));
};

export const measureMessages = async ({ page, signIn, sandbox }: Journey) => {
  grow(trailReports, 2000, ([, author, , text, details], index): (typeof trailReports)[number] => [
    100_000 + index,
    author,
    100,
    text,
    details,
  ]);
  sandbox.control.reset();
  await signIn('learner', '/Loading');
  await page.getByRole('article').first().waitFor();
  await page.getByRole('button', { name: /^Community/ }).click();
  for (const name of ['Gear talk', 'Trail reports'])
    await page.getByRole('navigation').getByRole('button', { name }).click();
  await page.getByText('Report 50,').waitFor();
  await reportTasks('scrolling 2,000 messages', page, () => scrollTo(page, 'No older messages'));
};

export const measureSteps = async ({ page, signIn }: Journey) => {
  await signIn('veteran', LONG_TRAINING);
  await page
    .getByRole('button', { name: /^Download:/ })
    .first()
    .waitFor();
  const lastModule = await page.evaluate<string>(
    'Object.values(store.getState().modules.items).at(-1).title.toUpperCase()',
  );
  await reportTasks('scrolling 500 steps', page, () => scrollTo(page, lastModule));
};

export const measureTyping = async ({ page, signIn }: Journey) => {
  const questions = Array.from({ length: 100 }, (_, index) => open(`What would you tell customer ${index}?`));
  Object.assign(tentQuizzes[10404] ?? {}, { questions });
  await signIn('learner', stepRoute(10404, 'quiz'));
  let card = await startAnswering(page);
  await reportTasks('typing in a 100-question quiz', page, async () => {
    for (const next of [2, 3, 4]) {
      await card.getByRole('textbox').focus();
      await page.keyboard.type('Dry the tent before you store it.', { delay: 30 });
      card = await nextCard(page, next);
    }
  });
};
