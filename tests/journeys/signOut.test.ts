import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';

import type { Page, WebSocket } from 'playwright-core';

import { PASSWORD } from '../../sandbox/data/learners';
import { type Journey, startJourney, until, untilStored } from '../support/journey';
import { locatorsOf } from '../support/locators';
import { NOTIFICATIONS } from '../support/notifications';
import { download, readStorage } from '../support/offline';

let journey: Journey;
let page: Page;
before(async () => {
  journey = await startJourney();
  page = journey.page;
});
after(() => journey.stop());

const { button } = locatorsOf(() => page);
const tab = (name: string) => page.getByRole('tab', { name });

/** Leaves the learner with downloads, a notification, and the socket, a talk's channel and the coach connected. */
async function useEverything() {
  const { control } = journey.sandbox;
  await journey.signIn('learner', '/Training?trainingId=101&trainingProgress=1');
  for (const title of ['The five-point fit', 'The boot fitting guide']) await download(page, title);
  await page.goto('/Training?trainingId=110&trainingProgress=1');
  await download(page, 'Passwords and phishing');

  const sockets: WebSocket[] = [];
  await page.goto('about:blank');
  page.on('websocket', socket => sockets.push(socket));
  await page.goto('/');
  await tab('Community').click();
  await until(
    page,
    () => control.userIdsOn('presence-talk-201').length && control.countCoachStreams('learner'),
  );
  await until(page, () => sockets.length === 3);
  const push = { username: 'learner', title: 'Jonas', body: 'Hi', data: { type: 'community_daily' } };
  await until(page, () => control.sendPush(push));
  await page.waitForFunction('window.shownNotifications.length > 0');
  return sockets;
}

async function signInAtMellby() {
  await page.getByRole('textbox').fill('mellby');
  await button('Confirm').click();
  await page.getByPlaceholder('Login').fill('twofactor');
  await page.getByPlaceholder('Password').fill(PASSWORD);
  await page.getByPlaceholder('2FA code').fill('246810');
  await button('Log in').click();
  await page.waitForURL('**/Home');
  await untilStored(page, 'Freya');
}

test('the next learner finds nothing of the previous one, nor of the modules their company lacks', async () => {
  const { control } = journey.sandbox;
  await page.addInitScript({ content: NOTIFICATIONS });
  const sockets = await useEverything();

  await tab('Profile').click();
  await button('Settings').click();
  await tab('Settings').click();
  await button('Log out').click();
  await page.getByText('What is your platform URL?').waitFor();
  await until(page, () => sockets.every(socket => socket.isClosed()));
  await page.waitForFunction('window.shownNotifications.every(({ isClosed }) => isClosed)');
  await until(page, async () => (await readStorage(page, 'files')).length === 0);

  const earlierRequests = control.requests().length;
  await signInAtMellby();
  const stored = JSON.stringify([
    await readStorage(page, 'values'),
    await page.evaluate('({ ...localStorage })'),
  ]);
  assert.doesNotMatch(stored, /tindral|Maya|boot|phishing/i);
  assert.equal(await page.getByRole('tab').count(), 2);
  await tab('Profile').click();
  await button('Settings').waitFor();
  assert.doesNotMatch(
    await page.locator('body').ariaSnapshot(),
    /Bexa|news|objective|catalog|community|sprint/i,
  );
  const paths = control.requests().slice(earlierRequests);
  assert.doesNotMatch(paths.map(({ path }) => path).join(), /communit|quillstore|directline|objective/i);
  assert.equal(sockets.length, 3);
});
