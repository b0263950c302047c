import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';

import type { Locator, Page } from 'playwright-core';

import { PASSWORD } from '../../sandbox/data/learners';
import { endDoubleTap, type Journey, startJourney } from '../support/journey';
import { locatorsOf } from '../support/locators';
import { stepRoute } from '../support/questions';

const MAX_TAB_STOPS = 150;

let journey: Journey;
let page: Page;

before(async () => {
  journey = await startJourney();
  page = journey.page;
  await page.emulateMedia({ reducedMotion: 'reduce' });
});
beforeEach(() => journey.reset());
after(() => journey.stop());

const { button } = locatorsOf(() => page);
const tab = (name: string | RegExp) => page.getByRole('tab', { name, exact: true });
const question = (number: number) => page.getByRole('group', { name: `Question ${number}`, exact: true });
const see = (text: string) => page.getByText(text).filter({ visible: true }).first().waitFor();

/** Tabs towards the control until it has the focus. No stop on the way may be on a hidden screen. */
const tabTo = async (control: Locator) => {
  await control.first().waitFor();
  for (let stops = 0; stops < MAX_TAB_STOPS; stops++) {
    if (await control.and(page.locator(':focus')).count()) return;
    const isBehind = await control
      .first()
      .evaluate(
        node =>
          node.compareDocumentPosition(document.activeElement ?? node) & Node.DOCUMENT_POSITION_FOLLOWING,
      );
    await page.keyboard.press(isBehind ? 'Shift+Tab' : 'Tab');
    const hidden = await page.evaluate(
      () => document.activeElement?.closest('[aria-hidden="true"]') && document.activeElement.outerHTML,
    );
    assert.ok(!hidden, `The focus is on hidden content: ${hidden}`);
  }
  assert.fail(`Tab never reaches ${control}`);
};

const hasFocus = (control: Locator) => control.and(page.locator(':focus')).waitFor();

/** Waits until the focus is on a view around the control, so that Tab reaches it. */
const hasFocusWithin = (control: Locator) => page.locator(':focus').filter({ has: control }).waitFor();

const press = async (control: Locator, key = 'Enter') => {
  await tabTo(control);
  await page.keyboard.press(key);
};

const type = async (field: Locator, text: string) => {
  await tabTo(field);
  await page.keyboard.type(text);
};

const choose = async (...names: string[]) => {
  for (const name of names) await press(page.getByRole('radio', { name }), 'Space');
};

const repeatKey = async (key: string, times: number) => {
  for (let count = 0; count < times; count++) await page.keyboard.press(key);
};

test('signs in, opens a training from the home screen and goes through its steps', async () => {
  await page.goto('/');
  await type(page.getByRole('textbox'), 'tindral\n');
  await press(button('Login and password'));
  await type(page.getByPlaceholder('Login'), 'learner');
  await type(page.getByPlaceholder('Password'), `${PASSWORD}\n`);

  await press(button(/^Fitting a boot/));
  await press(tab('Information'));
  await see('Tindral five-point fit');
  await press(button('Keep learning'));
  await see('A heel that lifts');
  await endDoubleTap(page);
  await press(button('Next'));
  await page.waitForURL(/stepId=10105/);
  await press(button('Back'));
  // Going back returns the focus to the control that opened the screen.
  await hasFocus(button('Keep learning'));
});

test('answers every type of question and sends the quiz', async () => {
  await journey.signIn('learner', stepRoute(10404, 'quiz'));
  await press(button("Let's go!"));
  await press(page.getByRole('dialog').getByRole('button'));
  await choose('three-season');
  for (const name of ['vents', 'away from water']) await press(page.getByRole('checkbox', { name }), 'Space');
  await choose('WRONG', 'Flysheet');
  // The cards are paired a moment later. The focus may have moved on by then.
  const elsewhere = page.getByRole('tab').first();
  await page.getByRole('radio', { name: 'Keeps the rain off' }).evaluate(
    (card: HTMLElement, next) => {
      card.click();
      (next as HTMLElement).focus();
    },
    await elsewhere.elementHandle(),
  );
  await button('Flysheet: Keeps the rain off').waitFor();
  await hasFocus(elsewhere);
  await press(button('Flysheet: Keeps the rain off'));
  await hasFocusWithin(page.getByRole('radio', { name: 'Footprint' }));
  await choose('Flysheet', 'Keeps the rain off');
  await hasFocusWithin(page.getByRole('radio', { name: 'Footprint' }));
  await choose('Footprint', 'Protects the floor');
  await button('Guy line: Holds it in the wind').waitFor();
  await type(question(5).getByRole('textbox').first(), 'Wind');
  await type(question(5).getByRole('textbox').last(), '45');
  for (const word of ['aluminium', 'nylon', 'mesh']) {
    await press(button(word));
    await hasFocusWithin(button('cotton'));
  }

  await tabTo(page.getByRole('img', { name: 'Find hotspots' }));
  await repeatKey('ArrowDown', 12);
  await page.keyboard.press('Enter');
  await repeatKey('ArrowUp', 15);
  await page.keyboard.press('Enter');

  await type(question(8).getByRole('textbox'), 'It is condensation.');
  await choose('Dome', '8/10');
  await press(button('Send'));
  await see('100%');
});

test('finds a training in the catalog and registers for a session', async () => {
  await journey.signIn('newcomer');
  await press(tab('Catalog'));
  await type(page.getByRole('textbox', { name: 'Search' }), 'ski boot');
  await see('The results of your search for "ski boot"');
  await press(button(/^Ski boot workshop/));
  await press(button('Register'));
  await choose('5/8');
  await press(button('Confirm'));
  await press(button('See training'));
  await page.waitForURL(/\/Training\?trainingId=2004/);
});

test('keeps the focus on the button that registers for a classroom session', async () => {
  await journey.signIn('learner', '/Sessions?trainingId=103&moduleId=1032&title=Wall');
  await see('5/8');
  await endDoubleTap(page);
  await press(button('Register'));
  await hasFocus(button('Unregister'));
  await endDoubleTap(page);
  await page.keyboard.press('Enter');
  await hasFocus(button('Register'));
});

test('posts a message, edits the profile and signs out', async () => {
  await journey.signIn();
  await press(tab(/^Community/));
  await see('pitches itself');
  const composer = page.getByRole('textbox', { name: 'Message' });
  await type(composer, 'Frost today');
  await press(button('Send'));
  await page.getByRole('article', { name: /Maya Lindqvist.*Frost today/ }).waitFor();
  await hasFocus(composer);

  await press(tab('Profile'));
  await press(button('Settings'));
  await press(button('Edit my profile'));
  await type(page.getByLabel('Last name'), 'Berg');
  await press(button('Apply'));
  await see('Maya Berg');
  await press(tab('Settings'));
  await press(button('Log out'));
  await see('What is your platform URL?');
});
