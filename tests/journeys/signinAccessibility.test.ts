import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';

import type { Locator, Page } from 'playwright-core';

import { PASSWORD } from '../../sandbox/data/learners';
import { type Journey, startJourney } from '../support/journey';
import { locatorsOf } from '../support/locators';

let journey: Journey;
let page: Page;

before(async () => {
  journey = await startJourney();
});
after(() => journey.stop());

const open = async (width: number, height: number) => {
  ({ page } = await journey.openDevice({ viewport: { width, height }, reducedMotion: 'reduce' }));
  await page.goto('/');
};

const { button } = locatorsOf(() => page);
const untilFocused = (element: Locator) => element.and(page.locator(':focus')).waitFor();

const chooseCompany = async (name: string) => {
  await page.getByRole('textbox').fill(name);
  await page.keyboard.press('Enter');
};

const enterPassword = async (username: string) => {
  await page.getByPlaceholder('Login').fill(username);
  await page.getByPlaceholder('Password').fill(PASSWORD);
  await button('Log in').click();
};

const boxOf = async (element: Locator) => {
  const box = await element.boundingBox();
  assert.ok(box);
  return box;
};

test('the focus follows each step, refusal and new screen', async () => {
  await open(390, 844);
  await untilFocused(page.getByRole('heading', { name: 'What is your platform URL?' }));

  await chooseCompany('nobody');
  const refusedField = page.locator('input[aria-invalid="true"]');
  await untilFocused(refusedField);
  assert.equal(
    await refusedField.getAttribute('aria-describedby'),
    await page.getByRole('alert').getAttribute('id'),
  );

  await chooseCompany('tindral');
  await button('Login and password').waitFor();
  await untilFocused(page.getByRole('heading'));
  await page.keyboard.press('Tab');
  const ring = await page.locator('button:focus').evaluate(element => getComputedStyle(element).outline);
  assert.match(ring, /solid 2px/);

  await button('Login and password').click();
  const eye = await boxOf(page.getByRole('switch'));
  assert.ok(eye.width >= 44 && Math.round(eye.height) >= 44);
  await enterPassword('nobody');
  await untilFocused(page.getByPlaceholder('Login').and(refusedField));

  await enterPassword('terms');
  await page.getByRole('main').getByRole('heading', { name: 'Terms of use', exact: true }).waitFor();
  await page.getByRole('main').and(page.locator(':focus-within')).waitFor();
});

test('the longest form fits a tablet in landscape, with an error', async () => {
  await open(1024, 768);
  await chooseCompany('mellby');
  await page.getByPlaceholder('2FA code').fill('246810');
  await enterPassword('nobody');
  await page.getByRole('alert').waitFor();
  await page.waitForFunction(() =>
    [...document.querySelectorAll('button')].every(
      element => element.getBoundingClientRect().bottom <= innerHeight,
    ),
  );
  assert.ok((await boxOf(page.getByRole('heading', { name: 'Mellby Academy' }))).y > 0);

  await page.getByPlaceholder('2FA code').fill('111111');
  await enterPassword('twofactor');
  await page.getByText('The two factor authorization code you entered was incorrect.').waitFor();
  await untilFocused(page.getByPlaceholder('2FA code'));
});
