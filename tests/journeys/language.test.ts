import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';

import { type Journey, startJourney } from '../support/journey';

let journey: Journey;

before(async () => {
  journey = await startJourney();
});
after(() => journey.stop());

test('an Arabic browser reloads the app once for RTL, and a link still signs in and opens no outside page', async () => {
  const { page } = await journey.openDevice({ locale: 'ar-EG' });
  let starts = 0;
  page.on('request', request => {
    if (request.isNavigationRequest() && request.frame() === page.mainFrame()) starts += 1;
  });
  const arriveAtNews = async () => {
    await page.waitForURL('**/News?title=%22Trap%22');
    await page.locator('html[lang="ar-SA"]').waitFor();
    assert.equal(await page.locator('html').getAttribute('dir'), 'rtl');
  };

  const token = journey.sandbox.control.issueToken('amina');
  const link = encodeURIComponent(`${journey.url}/mobileauth?token=${token}`);
  await page.goto(`/News?title=Trap&url=https://example.com/trap&link=${link}`);
  await arriveAtNews();
  await page.reload();
  await arriveAtNews();
  assert.equal(starts, 3);
});

test('a link opens its screen in the language of the learner it signs in', async () => {
  const { page, signIn } = journey;
  await signIn('jonas', '/Notifications');
  await page.getByRole('heading', { name: 'BENACHRICHTIGUNGEN' }).waitFor();
  await signIn('amina', '/Notifications');
  await page.locator('html[dir="rtl"]').getByRole('heading', { name: 'الإشعارات' }).waitFor();
});
