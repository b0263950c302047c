import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';

import { endDoubleTap, type Journey, startJourney } from '../support/journey';
import { button } from '../support/locators';
import { nextCard, showSendButton, shownCard } from '../support/questions';

let journey: Journey;

before(async () => {
  journey = await startJourney();
});
after(() => journey.stop());

test('a learner fills in an evaluation, sees its results, and it is no longer pending', async () => {
  const { page } = journey;
  await journey.signIn('learner', '/PendingEvaluations');
  await page.getByRole('button', { name: 'How was the first aid course?' }).click();
  await button(page, "Let's go!").click();

  await (await shownCard(page, 1)).getByRole('radio', { name: '9/10' }).click();
  await nextCard(page, 2);
  await (await nextCard(page, 3)).getByRole('textbox').fill('More dummies.');
  await (await showSendButton(page)).click();
  await button(page, 'Ok').click();
  await page.getByText('2/4').waitFor();
  await (await shownCard(page, 2)).getByRole('radio', { name: 'Just enough' }).click();
  await nextCard(page, 3);
  await (await showSendButton(page)).click();

  await button(page, 'See my answers').click();
  await (await shownCard(page, 1)).getByText('9 (6)').waitFor();
  await (await nextCard(page, 2)).getByText('Just enough (11)').waitFor();
  await (await nextCard(page, 3)).getByText('More dummies.').waitFor();

  await button(page, 'Back').click();
  await button(page, 'See my answers').waitFor();
  await endDoubleTap(page);
  await button(page, 'Back').click();
  await page.getByRole('button', { name: 'Three months later' }).waitFor();
  assert.equal(await page.getByRole('button', { name: 'first aid course' }).count(), 0);
});
