import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';

import { type Journey, startJourney } from '../support/journey';

let journey: Journey;

before(async () => {
  journey = await startJourney();
});
after(() => journey.stop());

test('an Arabic browser reloads the app once for RTL, and a link still signs in', async () => {
  const browser = journey.page.context().browser();
  assert.ok(browser);
  const page = await browser.newPage({ baseURL: journey.url, locale: 'ar-EG' });
  let starts = 0;
  page.on('load', () => {
    starts += 1;
  });
  const arriveHome = async () => {
    await page.waitForURL('**/Home');
    await page.locator('html[lang="ar-SA"]').waitFor();
    assert.equal(await page.locator('html').getAttribute('dir'), 'rtl');
  };

  const token = journey.sandbox.control.issueToken('amina');
  await page.goto(`/?link=${encodeURIComponent(`${journey.url}/mobileauth?token=${token}`)}`);
  await arriveHome();
  await page.reload();
  await arriveHome();
  assert.equal(starts, 3);
});
