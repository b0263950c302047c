import type { Page } from 'playwright-core';

import { type Journey, report, sum, traceTasks, untilWritten } from './probe';

export const LONG_TRAINING = '/Training?trainingId=120&trainingProgress=1';

const ACTIONS = 200;

/** Keeps the steps as the server listed them, then gives the stored ones 10 MB of content between them. */
const FILL_STEPS = `(() => {
  window.listed = JSON.stringify(store.getState().steps.items);
  const ids = Object.keys(store.getState().steps.items);
  const content = { kind: 'text', content: 'x'.repeat(10e6 / ids.length) };
  const steps = Object.fromEntries(ids.map(id => [id, { content }]));
  store.dispatch({ type: 'STORE_STEPS', payload: { steps } });
  window.stepId = ids[0];
})()`;

/** A step's state changes when its training is refetched, so each action holds a fresh copy of all 500 steps. */
const prepareChanges = (page: Page, times: number) =>
  page.evaluate(`(() => {
    let { status } = store.getState().steps.items[stepId];
    window.changes = Array.from({ length: ${times} }, () => {
      const steps = JSON.parse(listed);
      steps[stepId].status = status = status === 'success' ? 'failed' : 'success';
      return { type: 'STORE_STEPS', payload: { steps } };
    });
  })()`);

/** Unless it can render in between, React renders only the last change. */
const dispatchChanges = (page: Page, rendersEach = true) =>
  page.evaluate(`(async () => {
    for (const action of changes) {
      store.dispatch(action);
      if (${rendersEach}) await null;
    }
  })()`);

const changeStep = async (page: Page) => {
  await prepareChanges(page, 1);
  await dispatchChanges(page);
};

const timeChange = async (page: Page, rendersEach: boolean) => {
  await prepareChanges(page, ACTIONS);
  return sum(await traceTasks(page, () => dispatchChanges(page, rendersEach))) / ACTIONS;
};

/** One of 500 steps changes while their list is showing, with Home mounted underneath. */
export const measureStepChange = async ({ page, signIn }: Journey) => {
  await signIn('veteran', LONG_TRAINING);
  await page
    .getByRole('button', { name: /^Download:/ })
    .first()
    .waitFor();
  await page.getByText('Your first season').first().waitFor({ state: 'attached' });
  await page.evaluate(FILL_STEPS);
  await untilWritten(page);

  await page.evaluate('written = 0');
  await changeStep(page);
  await untilWritten(page);
  const written = await page.evaluate<number>('written');

  await page.evaluate('window.renders = {}');
  await changeStep(page);
  const { Training: own = 0, ...others } = await page.evaluate<Record<string, number>>('renders');
  await page.evaluate('window.renders = undefined');
  if (own === 0 || written === 0) throw new Error('The step did not change');

  const dispatchTime = await timeChange(page, false);
  const time = await timeChange(page, true);
  report("one step's state changes", `${time.toFixed(2)} ms with its render`, {
    text: 'under 2 ms',
    isMet: time < 2,
  });
  report('  reducers, watchers, selectors', `${dispatchTime.toFixed(2)} ms`);
  report('  components rendered', `${own} on its screen, elsewhere ${JSON.stringify(others)}`, {
    text: 'none elsewhere',
    isMet: Object.keys(others).length === 0,
  });
  report('  written, of 10 MB of steps', `${(written / 1000).toFixed(1)} kB`, {
    text: 'under 100 kB',
    isMet: written < 100_000,
  });
};
