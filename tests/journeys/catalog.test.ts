/*
 * Walks through the catalog as a learner would, against a sandbox server that the tests can also
 * slow down, hold back and inspect. One journey is started for the file and reset before each
 * test, so every test signs in anew and picks the learner whose data it needs. Most steps wait for
 * visible text or an address; where the screen cannot prove the outcome, the tests look at the
 * recorded requests and mails.
 */
import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';

import type { Locator } from 'playwright-core';

import { OFFER } from '../../sandbox/features/catalog/featuredOffers';
import { checkDialog } from '../support/axe';
import { type Journey, scrollUntil, startJourney } from '../support/journey';
import { locatorsOf } from '../support/locators';

const SEARCH = '/trainings/Catalog';

let journey: Journey;

before(async () => {
  journey = await startJourney();
});
beforeEach(() => journey.reset());
after(() => journey.stop());

/**
 * Passed as a function because the journey does not exist yet when this line runs; it is assigned
 * in the before hook.
 */
const { button } = locatorsOf(() => journey.page);
/**
 * Hidden copies of a text are ignored, and the last match is taken where several are visible. A
 * regular expression matches anywhere in the text, as exactness applies to strings only.
 */
const text = (content: string | RegExp) =>
  journey.page.getByText(content, { exact: true }).filter({ visible: true }).last();
const field = (name: string) => journey.page.getByRole('textbox', { name, exact: true });
/**
 * Matches the start of the button's name, so whatever follows the title does not matter. The title
 * goes into the pattern as it is.
 */
const card = (title: string) => button(new RegExp(`^${title}`)).last();
const group = (name: string) => journey.page.getByRole('group', { name, exact: true });
/**
 * Undefined when the path has not been requested.
 */
const lastRequest = (path: string) => journey.sandbox.control.requests(path).at(-1);

/**
 * Performs a long press: the button stays down until the action appears, where a plain click would
 * release it at once. The final wait keeps the next step from running into a dialog that is still
 * closing.
 */
const chooseAction = async (target: Locator, action: string) => {
  await target.hover();
  await journey.page.mouse.down();
  await button(action).waitFor();
  await journey.page.mouse.up();
  await button(action).click();
  await journey.page.getByRole('dialog').waitFor({ state: 'hidden' });
};

test('a learner searches and filters, registers with a session and opens the training', async () => {
  const { page, sandbox } = journey;
  await journey.signIn('newcomer', '/Catalog');
  await field('Search').waitFor();
  // Set before typing, so the first search is slowed as well and its results arrive late.
  sandbox.control.disturb({ path: SEARCH, delay: 300 });
  await field('Search').pressSequentially('boot');
  await text('The results of your search for "boot"').waitFor();
  // Resolves only while the field has the focus, so this shows that incoming results took away
  // neither the focus nor the typed text.
  assert.equal(await field('Search').and(page.locator(':focus')).inputValue(), 'boot');

  await button('Filters').click();
  await button(/^Keywords/).click();
  await page.getByRole('checkbox', { name: 'Skiing' }).click();
  await button('SORT BY').click();
  // Opening the sort options folds the keywords away; waiting for that lets the next click meet a
  // settled dialog.
  await page.getByRole('checkbox', { name: 'Skiing' }).waitFor({ state: 'hidden' });
  await page.getByRole('radio', { name: 'Name (A to Z)' }).click();
  await checkDialog(page);
  await button('Apply').click();
  await text('1 result').waitFor();
  // Compared as a whole, so the search text, the tag and the order have to travel in one request,
  // and an extra parameter fails too.
  assert.deepEqual(lastRequest(SEARCH)?.query, {
    size: '30',
    sort: 'name',
    order: 'asc',
    search: 'boot',
    'tag-1': 'Skiing',
  });

  await card('Ski boot workshop').click();
  await button('Register').click();
  // The session at 8/8 is full and cannot be chosen, while the one at 5/8 can.
  assert.ok(await page.getByRole('radio', { name: /8\/8/ }).isDisabled());
  await page.getByRole('radio', { name: /5\/8/ }).click();
  await checkDialog(page);
  await button('Confirm').click();
  await button('See training').click();
  await page.waitForURL(/\/Training\?trainingId=2004/);

  // Each goto loads the page afresh, so the registration cannot be shown merely from the previous
  // screen's memory.
  await page.goto('/UpcomingSessions');
  await text(/At the fitting bench/).waitFor();
  await page.goto('/MyTrainings?initialTabIndex=1');
  await text('Ski boot workshop').waitFor();
});

test('a favorite is added with a long press and removed with its heart', async () => {
  await journey.signIn('newcomer', '/Catalog');
  const title = 'Layering for cold weather';
  await chooseAction(group('New trainings').getByText(title), 'Add to favorites');
  await group('Favorites').getByText(title).waitFor();
  // The Catalog entry may be exposed as a tab or as a link; either will do.
  await journey.page
    .getByRole('tab', { name: 'Catalog' })
    .or(journey.page.getByRole('link', { name: 'Catalog' }))
    .waitFor();

  await button('See more, Favorites').click();
  await journey.page.waitForURL(/TrainingsList/);
  await button(`Remove from favorites, ${title}`).click();
  await text(title).waitFor({ state: 'hidden' });
});

test('the favorites list still pages after one is removed', async () => {
  await journey.signIn('veteran', '/TrainingsList?catalogSection=favorites&title=Favorites');
  // Removing an item before scrolling makes the list shorter than it was when its first page
  // loaded. Reaching the closing text shows that paging still gets to the end.
  await button('Remove from favorites, From adviser to team leader').click();
  await journey.page.mouse.move(195, 600);
  await scrollUntil(text('No more trainings'));
});

test('a learner reviews a completed training', async () => {
  const { page } = journey;
  await journey.signIn('learner', '/CatalogTraining?trainingId=106');
  await page.getByRole('radio', { name: '4/5' }).click();
  await field('Title').fill('Short and useful');
  await field('Your review').fill('Now I know where the extinguishers are.');
  await page.getByRole('checkbox').click();
  await button('Send').click();

  await text('My review').waitFor();
  await page.getByRole('tab', { name: 'Reviews' }).click();
  // Scoped to the tab's panel, so the learner's own review shown elsewhere does not count.
  await page.getByRole('tabpanel').getByText('Short and useful').waitFor();
  await button('See more').click();
  await page.waitForURL(/\/Reviews/);
  await page.getByRole('img', { name: '4/5', exact: true }).first().waitFor();
});

test('the program opens in a window that was reserved during the press', async () => {
  const { page, sandbox } = journey;
  await journey.signIn('learner', `/CatalogTraining?trainingId=${OFFER.direct}`);
  // With the answer held, the program's address is still unknown when the window opens, hence the
  // blank page below. Browsers may block a window that is opened only after such a wait.
  const release = sandbox.control.hold({ path: '/documents/getTrainingProgram' });
  // Listens before the release, so the request cannot be missed, and on the context, as it may
  // come from the popup instead of this page.
  const program = page.context().waitForEvent('request', request => request.url().endsWith('.pdf'));
  const [popup] = await Promise.all([page.waitForEvent('popup'), button('Training program').click()]);
  assert.equal(popup.url(), 'about:blank');
  release();
  await program;
  await popup.close();
});

test('a training from a home section is shared by email', async () => {
  const { page, sandbox } = journey;
  await journey.signIn('learner', '/Catalog');
  // The context menu key opens the same actions without a pointer.
  await group('Favorites')
    .getByRole('button', { name: /^Fire safety/ })
    .press('ContextMenu');
  await button('Share by email').click();
  for (const [search, name] of [
    ['jon', /^Jonas/],
    ['pri', /^Priya/],
  ] as const) {
    await field('Recipients').fill(search);
    await button(name).click();
  }
  // Enter must not send the mail early. Backspace then removes the recipient added last, so two
  // become one, as the count on the button shows. The key goes to whatever has the focus, so the
  // field must keep it.
  await field('Recipients').press('Enter');
  await page.keyboard.press('Backspace');
  await field('Message (Optional)').fill('');
  // A chosen recipient is not enough: Send stays disabled while the message is empty.
  assert.ok(await button('Send (1)').isDisabled());
  await field('Message (Optional)').fill('Try <b>this</b>\ntoday');
  await button('Send (1)').click();

  await page.waitForURL(/\/Catalog$/);
  // Exactly one mail may exist. Typed tags arrive escaped, as text, and the line break becomes a
  // br element.
  assert.deepEqual(
    sandbox.control.mails().map(({ to, html }) => [to, html]),
    [['jonas.brandt@tindral.example', '<p>Try &lt;b&gt;this&lt;/b&gt;<br>today</p>']],
  );
});

test('a training is shared on a board while the learner pages through the targets', async () => {
  const { page } = journey;
  await journey.signIn('learner', '/Catalog');
  await chooseAction(group('New trainings').getByText('Layering for cold weather'), 'Share on the community');
  await field('Message (Optional)').fill('Read this <before> winter');
  await button('Next').click();
  // Started before the click, so a quick answer is not missed, and awaited only after scrolling,
  // so that paging can overlap with the share.
  const shared = page.waitForResponse(
    response => response.url().includes('shareTrainingInCommunity') && response.request().method() === 'POST',
  );
  await group('General').getByRole('button', { name: 'Share' }).click();
  await journey.page.mouse.move(195, 600);
  await scrollUntil(text('No more results'));
  await shared;

  // Searching fetches the targets again, and the board must still be marked as shared.
  await field('Search').fill('General');
  await group('General').getByText('SHARED').waitFor();
  await page.goto('/Forum');
  await text('Read this <before> winter').waitFor();
});
