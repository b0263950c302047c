import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';

import { type Journey, startJourney } from '../support/journey';

const SCREENS = '**/signedInScreens-*.js';

let journey: Journey;
before(async () => {
  journey = await startJourney();
});
after(() => journey.stop());

test('the sign-in page loads without the signed-in screens', async () => {
  const { page } = await journey.openDevice();
  const scripts: Promise<string>[] = [];
  page.on('response', response => {
    if (response.url().endsWith('.js')) scripts.push(response.text());
  });
  await page.goto('/');
  await page.getByRole('textbox').first().waitFor();

  const loaded = (await Promise.all(scripts)).join();
  assert.ok(loaded.includes('LoginScreen'));
  for (const name of [
    'HomeScreen',
    'QuizStepBodyContainer',
    'ScormStepBody',
    'NewsCarousel',
    'GestureDetector',
  ]) {
    assert.ok(!loaded.includes(name), `${name} was loaded`);
  }
});

test('a failed download of the screens can be retried, and then no screen needs another', async () => {
  const { page, signIn } = await journey.openDevice();
  await page.route(SCREENS, route => route.abort(), { times: 1 });
  await signIn('learner', '/UpcomingSessions');
  await page.getByRole('button', { name: 'Retry' }).click();
  await page.getByRole('heading', { name: 'UPCOMING CLASSROOM SESSIONS', level: 1 }).waitFor();

  await page.route('**/*.js', route => route.abort());
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('tab', { name: 'Catalog' }).click();
  await page.waitForURL('**/Catalog*');
  assert.equal(await page.getByRole('alert').count(), 0);
});
