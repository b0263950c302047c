import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';

import type { Locator, Page } from 'playwright-core';

import { checkDialog } from '../support/axe';
import { type Journey, startJourney, until as untilOnPage } from '../support/journey';
import { button } from '../support/locators';
import { NOTIFICATIONS } from '../support/notifications';
import { dragMouse, untilCentred } from '../support/questions';

const GENERAL = 'presence-talk-201';

let journey: Journey;
before(async () => {
  journey = await startJourney();
});
beforeEach(() => journey.reset());
after(() => journey.stop());

const card = (page: Page, text: string) => page.getByRole('article').filter({ hasText: text });
const composer = (page: Page) => page.getByRole('textbox', { name: 'Message' });
const requests = (path: string) => journey.sandbox.control.requests(path);

const until = (condition: () => unknown) => untilOnPage(journey.page, condition);

const untilOn = (channel: string, ...userIds: number[]) =>
  until(() => String(journey.sandbox.control.userIdsOn(channel).sort()) === String(userIds));

/** A talk is fetched when it opens, and again once its channel is connected. */
const untilFetched = (talkId: string, times = 2) =>
  until(
    () => requests('/communities/getTalkMessages').filter(r => r.query.talkId === talkId).length >= times,
  );

/** Nothing can be selected while a talk loads, so the press is repeated until `shown` appears. */
const hold = (target: Locator, shown: Locator) =>
  until(async () => {
    if (await shown.isVisible()) return true;
    await target.click({ delay: 700, position: { x: 20, y: 20 } });
    return shown.isVisible();
  });

async function act(page: Page, text: string, action: string) {
  await hold(card(page, text), button(page, action));
  await button(page, action).click();
}

async function post(page: Page, text: string) {
  await composer(page).fill(text);
  await button(page, 'Send').click();
  await card(page, text).waitFor();
}

async function openTalk(page: Page, ...rows: (string | RegExp)[]) {
  await button(page, /^Community/).click();
  for (const row of rows) await page.getByRole('navigation').getByRole('button', { name: row }).click();
}

async function openCommunity(
  device: Pick<typeof journey, 'page' | 'signIn'> = journey,
  username = 'learner',
) {
  journey.sandbox.control.learner(username).locale = 'en-US';
  await device.signIn(username, '/Loading');
  await card(device.page, 'pitches itself').waitFor();
  return device.page;
}

test('two learners see each other type, post, react, edit and delete', async t => {
  const maya = await openCommunity();
  const jonas = await openCommunity(await journey.openDevice(), 'jonas');
  t.after(() => jonas.close());
  await untilOn(GENERAL, 42, 43);

  await composer(maya).pressSequentially('Fr');
  await jonas.getByText('Maya Lindqvist is typing...').waitFor();
  await post(maya, 'Frost <b>today</b>');
  await card(jonas, 'Frost <b>today</b>').waitFor();
  await jonas.getByText('is typing').waitFor({ state: 'detached' });

  await act(jonas, 'Frost', '😍');
  await card(maya, 'Frost').getByRole('button', { name: '😍 1' }).click();
  for (const page of [maya, jonas]) await card(page, 'Frost').getByRole('button', { name: '😍 2' }).waitFor();

  await act(maya, 'Frost', 'Edit message');
  const editor = maya.frameLocator('iframe');
  await editor.getByText('Frost').click();
  await maya.keyboard.press('ControlOrMeta+a');
  await editor.getByRole('button', { name: 'Bold' }).click();
  await maya.keyboard.press('End');
  await maya.keyboard.type(' and tomorrow');
  await editor.getByText('and tomorrow').waitFor();
  await button(maya, 'Save').click();
  await card(jonas, 'and tomorrow').getByText('Edited').waitFor();
  for (const page of [maya, jonas]) await until(async () => (await card(page, 'Frost').count()) === 1);

  await act(maya, 'Frost', 'Delete message');
  await button(maya, /^ok$/i).click();
  for (const page of [maya, jonas]) await card(page, 'Frost').waitFor({ state: 'detached' });
  assert.match(requests('/communities/deleteMessage')[0]?.path ?? '', /\/5001\/\d+\.\d+$/);

  // The talk that Jonas leaves stays connected, but what arrives there is unread.
  await openTalk(jonas, /Maya Lindqvist/);
  await card(jonas, 'Climbing on Tuesday?').waitFor();
  await button(jonas, 'Community, 2').waitFor();
  const readBefore = requests('/communities/setLastReadMessage').length;
  await post(maya, 'First');
  await post(maya, 'Second');
  await button(jonas, 'Community, 4').waitFor();
  await openTalk(jonas);
  await button(jonas, 'General 2').waitFor();
  assert.equal(requests('/communities/setLastReadMessage').length, readBefore);
});

test('a talk shows what was posted while its connection was lost or not there yet', async t => {
  const { control } = journey.sandbox;
  const maya = await openCommunity();
  const jonas = await openCommunity(await journey.openDevice(), 'jonas');
  t.after(() => jonas.close());
  await untilOn(GENERAL, 42, 43);
  const countRequests = requests('/communities/getTotalUnreadMessagesCount').length;

  control.expireTokens('learner');
  const release = control.hold({ path: '/communitysockets/authenticate' });
  control.dropConnections('learner');
  await untilOn(GENERAL, 43);
  await post(jonas, 'Anybody there?');
  release();
  await card(maya, 'Anybody there?').waitFor();
  await untilOn(GENERAL, 42, 43);
  await until(() => requests('/communities/getTotalUnreadMessagesCount').length > countRequests);
  assert.ok(requests('/oauth/token').length > 0);

  await post(jonas, 'Are you still there?');
  await card(maya, 'Are you still there?').waitFor();
  assert.equal(await card(maya, 'Are you still there?').count(), 1);

  await openTalk(jonas, /Maya Lindqvist/);
  await untilOn('presence-talk-241', 43);
  const connect = control.hold({ path: '/communitysockets/authenticate' });
  await openTalk(maya, /Jonas Brandt/);
  await card(maya, 'Climbing on Tuesday?').waitFor();
  await post(jonas, 'Or on Wednesday?');
  connect();
  await card(maya, 'Or on Wednesday?').waitFor();
});

test('a talk shown by both routes keeps one connection and counts a reaction once', async () => {
  const { control } = journey.sandbox;
  const page = await openCommunity();
  await untilFetched('201');
  await openTalk(page, 'Send a direct message');
  await button(page, 'Back').click();
  await page.waitForURL(/Talk2/);
  await untilFetched('201', 3);
  await untilOn(GENERAL, 42);

  const reaction = { id: '2007', reactId: '3', userId: 43, reactionStatus: true };
  control.sendChannelEvent(GENERAL, 'community-talk-react-message', reaction);
  control.sendChannelEvent(GENERAL, 'community-talk-delete-message', { id: '2006' });
  await card(page, 'Next Thursday').waitFor({ state: 'detached' });
  await card(page, 'pitches itself').getByRole('button', { name: '😂 3' }).waitFor();
});

test('loads older and newer messages without moving the ones on screen', async () => {
  const page = await openCommunity();
  await openTalk(page, 'Gear talk', 'Trail reports');
  await card(page, 'Report 130,').waitFor();
  await untilFetched('204');
  const release = journey.sandbox.control.hold({ path: '/communities/getTalkMessages' });

  await page.mouse.move(200, 400);
  await until(async () => {
    await page.mouse.wheel(0, -600);
    return requests('/communities/getTalkMessages').some(({ query }) => query.currentOldestMessageId);
  });
  const top = async () => (await card(page, 'Report 111,').boundingBox())?.y;
  let before: number | undefined;
  // The last turn of the wheel may still be scrolling.
  await until(async () => {
    const previous = before;
    await page.evaluate('new Promise(requestAnimationFrame)');
    before = await top();
    return before !== undefined && before === previous;
  });
  release();
  await card(page, 'Report 110,').waitFor();
  assert.equal(await top(), before);

  const message = { id: 6000, content: '<p>Just in</p>', firstname: 'Jonas' };
  journey.sandbox.control.sendChannelEvent('presence-talk-204', 'community-talk-post-message', message);
  await card(page, 'Just in').waitFor();
  assert.equal(await top(), before);
});

test('finds a colleague and answers them with a picture', async () => {
  const page = await openCommunity();
  await openTalk(page, 'Send a direct message');
  await button(page, /Jonas Brandt/)
    .last()
    .scrollIntoViewIfNeeded();
  await page.getByPlaceholder('Search').fill('a');
  await button(page, /Bruno Keller/).waitFor({ state: 'detached' });
  const { y: top } = (await button(page, /Ada Rossi/).boundingBox()) ?? { y: 0 };
  assert.ok(top > 100, `The results start at ${top}`);
  await page.getByPlaceholder('Search').fill('priya');
  await button(page, /Anders Dahl/).waitFor({ state: 'detached' });
  await button(page, /Priya Nair.*Designer/).click();
  await page.getByRole('heading', { name: 'PRIYA NAIR' }).waitFor();
  await post(page, 'Hello Priya');

  await act(page, 'Hello Priya', 'Reply');
  await button(page, 'Upload a photo or a video').click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('dialog').getByText('Upload a photo or a video').click();
  await (await chooser).setFiles('sandbox/storage/pictures/fire-safety.jpg');
  await button(page, 'Remove').waitFor();
  await post(page, 'The picture');

  await button(page, 'Remove').waitFor({ state: 'detached' });
  await card(page, 'The picture')
    .locator('img[src*="/community/"][src$=".jpg"]')
    .waitFor({ state: 'attached' });
  await card(page, 'The picture').getByRole('button', { name: 'Original message' }).click();
  await page.waitForURL(/AnsweredMessage/);
});

test('shows who is in a talk and who reacted, and writes to a member', async t => {
  const page = await openCommunity();
  await openTalk(page, 'Internal', /^Board/);
  await page.getByText('Only administrators').waitFor();
  assert.equal(await composer(page).count(), 0);
  await hold(
    card(page, 'Gift cards').getByRole('button'),
    page.getByRole('dialog').getByText('Mateo Álvarez'),
  );
  await checkDialog(page);
  await page.keyboard.press('Escape');

  await button(page, 'Board members').click();
  await button(page, 'OFFLINE').click();
  await button(page, /Jonas Brandt.*Learner/).waitFor({ state: 'detached' });
  const jonas = await journey.openDevice();
  t.after(() => jonas.page.close());
  await jonas.signIn('jonas', '/Loading?talkId=202&boardId=12&entityId=1');
  await button(page, /Jonas Brandt.*Learner/).click();
  await card(page, 'Climbing on Tuesday?').waitFor();
});

test('the editor sanitises what it loads and what is pasted, and reports an emptied text', async () => {
  const page = await openCommunity();
  await untilOn(GENERAL, 42);
  const attack = (text: string) =>
    `<p>${text}<img src="x" onerror="window.hacked = 1"><script>window.hacked = 1</script></p>`;
  journey.sandbox.control.sendChannelEvent(GENERAL, 'community-talk-edit-message', {
    id: 2006,
    content: attack('Loaded'),
  });
  await act(page, 'Loaded', 'Edit message');
  const editor = page.frameLocator('iframe').getByRole('textbox');
  await editor.getByText('Loaded').click();
  assert.ok(await button(page, 'Save').isDisabled());

  await editor.evaluate((element, html) => {
    const clipboardData = new DataTransfer();
    clipboardData.setData('text/html', html);
    element.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
  }, attack('Pasted'));
  await editor.getByText('Pasted').waitFor();
  await until(() => button(page, 'Save').isEnabled());
  assert.doesNotMatch(await editor.innerHTML(), /hacked/);
  assert.equal(await editor.evaluate(() => 'hacked' in window), false);

  await page.keyboard.press('ControlOrMeta+a');
  await page.keyboard.type('ab');
  await page.keyboard.press('Backspace');
  await until(() => button(page, 'Save').isEnabled());
  await page.keyboard.press('Backspace');
  await until(() => button(page, 'Save').isDisabled());
});

test('opens the gallery and the message actions by keyboard', async () => {
  const page = await openCommunity();
  await card(page, 'winter window').getByRole('button').nth(1).press('Enter');
  await page.waitForURL(/FullScreenImage.*initialIndex=1/);
  await dragMouse(page, 100, 300, 400);
  // The list has settled by then, which must not undo an early swipe.
  await page.waitForTimeout(1000);
  await untilCentred(page.locator('img[src*="tents-for-every-season"]').last());
  await button(page, 'Close').press('Enter');
  await card(page, 'pitches itself').press('Enter');
  await button(page, 'Send a direct message').click();
  await card(page, 'Climbing on Tuesday?').waitFor();
});

test('a long press on a picture opens the actions of its message', async () => {
  const page = await openCommunity();
  await hold(card(page, 'winter window').getByRole('button').first(), button(page, 'Reply'));
});

test('the menu stays usable after a link to a deleted talk', async () => {
  const { page } = journey;
  await journey.signIn('learner', '/Loading?talkId=999&boardId=13&entityId=1');
  await openTalk(page, 'Gear talk', 'Trail reports');
  await card(page, 'Report 130,').waitFor();
});

test('a direct-message notification opens its conversation', async () => {
  const { page, sandbox } = journey;
  await page.addInitScript({ content: NOTIFICATIONS });
  await journey.signIn();
  const data = { type: 'communityDirectMessage', talkId: '242' };
  await until(() => sandbox.control.sendPush({ username: 'learner', title: 'Amina', body: 'Hello', data }));
  await page.waitForFunction('window.shownNotifications.length > 0');
  await page.evaluate('window.shownNotifications[0].onclick()');
  await card(page, 'Thanks for covering the till').waitFor();
  // A fetch marks a talk as read.
  const fetched = requests('/communities/getTalkMessages').map(({ query }) => query.talkId);
  assert.deepEqual([...new Set(fetched)], ['242']);
});

test("a pinned message's page leads to its board", async () => {
  const { page } = journey;
  await journey.signIn('learner', '/Message?messageId=2071&isBoard=true&title=Pinned');
  await button(page, 'See board').click();
  await page.getByRole('heading', { name: 'FITTING A BOOT' }).waitFor();
  await card(page, 'Measure both feet').waitFor();
});
