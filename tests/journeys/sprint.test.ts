import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';

import { endDoubleTap, type Journey, startJourney } from '../support/journey';

let journey: Journey;

before(async () => {
  journey = await startJourney();
});
after(() => journey.stop());

const button = (name: string) => journey.page.getByRole('button', { name, exact: true }).last();

test('a sprint runs from its launch to its result', async () => {
  const { page, sandbox } = journey;
  await journey.signIn('learner', '/SprintLaunch');
  await button('10 min').click();
  await page.getByRole('slider').press('ArrowRight');
  await page.getByText('15 minutes').waitFor();
  await page.getByRole('slider').click({ position: { x: 20, y: 22 } });
  await page.getByText('5 minutes', { exact: true }).waitFor();
  await button("Let's go!").click();
  await page.getByText('You are about to start a sprint').waitFor();
  await button("Let's go!").click();

  await page.getByText('Step 1/3').waitFor();
  await button('Let’s go!').click();
  await page.getByText('Twelve kilos can feel like nine').waitFor();
  await page.getByText(/^04:[0-5][0-8]$/).waitFor();
  await endDoubleTap(page);
  await button('Next').click();
  await page.getByText('Step 2/3').waitFor();
  await endDoubleTap(page);
  await button('Next').click();
  await page.getByText('Step 3/3').waitFor();
  await button('Let’s go!').click();
  await page.getByText('Load the pack with eight kilos').waitFor();
  await endDoubleTap(page);
  await button('Finish').click();

  await page.getByText('2/3', { exact: true }).waitFor();
  const { timespent, steps } = Object(sandbox.control.requests('/sprints/saveSprint')[0]?.body);
  assert.ok(Number(timespent) >= 2);
  assert.deepEqual(steps, [
    { idStep: '10801', completed: 'true' },
    { idStep: '10802', completed: 'false' },
    { idStep: '10804', completed: 'true' },
  ]);
  assert.deepEqual(
    sandbox.control.requests('/userstepstates').map(({ path }) => path),
    ['/userstepstates/UniqueUSS/10801', '/userstepstates/UniqueUSS/10804'],
  );
  await button("Thanks, let's keep going!").click();
  await page.getByText('How much time do you have?').waitFor();
});
