import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';

import { type Journey, scrollUntil, startJourney } from '../support/journey';
import { locatorsOf } from '../support/locators';

let journey: Journey;

before(async () => {
  journey = await startJourney();
});
beforeEach(() => journey.reset());
after(() => journey.stop());

const { button } = locatorsOf(() => journey.page);

test('a learner opens a path and sees its blocked training locked', async () => {
  const { page } = journey;
  await journey.signIn('learner', '/MyTrainingPaths');
  await button(/Your first season/).waitFor();
  await page.getByRole('tab', { name: 'Not started' }).click();
  await button(/Becoming a key holder/).click();

  await page.getByRole('heading', { name: 'My results' }).waitFor();
  assert.equal(await button(/Leading a shift/).isDisabled(), true);
  await button(/Safe with data/).click();
  await page.waitForURL(/\/Training\?.*trainingId=110/);
});

test('a learner pages through their paths and searches them', async () => {
  const { page } = journey;
  await journey.signIn('veteran', '/MyTrainingPaths');
  await button(/Your first season/).hover();
  await scrollUntil(button(/Range expert: dry bags/));

  await button('Filters').click();
  await page.getByPlaceholder('Search').fill('sleeping');
  await button('Apply').click();
  await page.getByText('2 results').waitFor();
  assert.equal(await button(/Range expert/).count(), 2);
});
