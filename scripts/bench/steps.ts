import type { Page } from 'playwright-core';

import { type Journey, report, sum, traceTasks, untilWritten } from './probe';

export const LONG_TRAINING = '/Training?trainingId=120&trainingProgress=1';

const ACTIONS = 200;

/** Gives the stored steps 10 MB of content between them. */
const FILL_STEPS = `(() => {
  const ids = Object.keys(store.getState().steps.items);
  const content = { kind: 'text', content: 'x'.repeat(10e6 / ids.length) };
  const steps = Object.fromEntries(ids.map(id => [id, { content }]));
  store.dispatch({ type: 'STORE_STEPS', payload: { steps } });
  window.stepId = Number(ids[0]);
})()`;

/** Starts or ends a step's download. Unless it can render in between, React renders only the last change. */
const changeStep = (page: Page, times: number, rendersEach = true) =>
  page.evaluate(`(async () => {
    for (let count = 0; count < ${times}; count += 1) {
      const downloadState = store.getState().steps.items[stepId].downloadState ? undefined : 'in_progress';
      store.dispatch({ type: 'STORE_STEP_OFFLINE', payload: { stepId, downloadState } });
      if (${rendersEach}) await null;
    }
  })()`);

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
  await changeStep(page, 1);
  await untilWritten(page);
  const written = await page.evaluate<number>('written');

  await page.evaluate('window.renders = {}');
  await changeStep(page, 1);
  const { Training: own = 0, ...others } = await page.evaluate<Record<string, number>>('renders');
  await page.evaluate('window.renders = undefined');
  if (own === 0 || written === 0) throw new Error('The step did not change');

  const timeChange = async (rendersEach: boolean) =>
    sum(await traceTasks(page, () => changeStep(page, ACTIONS, rendersEach))) / ACTIONS;
  const dispatchTime = await timeChange(false);
  const time = await timeChange(true);
  report('one step changes', `${time.toFixed(2)} ms with its render`, {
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
