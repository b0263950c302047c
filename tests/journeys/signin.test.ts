import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';

import type { BrowserContext, Page } from 'playwright-core';

import { startJourney } from '../support/journey';

const HOST = '127.0.23.1';
const PASSWORD = 'Welcome-2026';

let journey: Awaited<ReturnType<typeof startJourney>>;
let visitor: BrowserContext;
let page: Page;

before(async () => {
  journey = await startJourney(HOST);
});
after(() => journey.stop());

/** Each test is a visitor of its own, who has never been here before. */
beforeEach(async () => {
  journey.sandbox.control.reset();
  await visitor?.close();
  const browser = journey.page.context().browser();
  assert.ok(browser);
  visitor = await browser.newContext({
    baseURL: journey.url,
    viewport: { width: 390, height: 844 },
    reducedMotion: 'reduce',
  });
  visitor.setDefaultTimeout(10_000);
  page = await visitor.newPage();
  await page.goto('/');
});

const see = (text: string | RegExp) => page.getByText(text).first().waitFor();
const press = (name: string) => page.getByRole('button', { name, exact: true }).click();

const chooseCompany = async (name: string) => {
  await page.getByRole('textbox').fill(name);
  await press('Confirm');
};

const enterPassword = async (username: string, password = PASSWORD) => {
  await page.getByPlaceholder('Login').fill(username);
  await page.getByPlaceholder('Password').fill(password);
  await press('Log in');
};

const openPasswordForm = async () => {
  await chooseCompany('tindral');
  await press('Login and password');
};

const arriveHome = () => page.waitForURL('**/Home');

/** Everything that the browser keeps for the application, as one text. */
const readStorage = async () => JSON.stringify(await visitor.storageState({ indexedDB: true }));

test('a learner finds their company, signs in and stays signed in', async () => {
  await chooseCompany('nobody');
  await see("We couldn't find your company. Try again!");
  await openPasswordForm();
  await enterPassword('learner');
  await arriveHome();
  await page.reload();
  await arriveHome();
});

test('whoever signs in next finds nothing of the learner before', async () => {
  await openPasswordForm();
  await enterPassword('learner');
  await arriveHome();
  while (!(await readStorage()).includes('Lindqvist')) await page.waitForTimeout(50);

  journey.sandbox.control.revokeTokens();
  await page.reload();
  await see('What is your platform URL?');
  await page.waitForTimeout(200);
  assert.doesNotMatch(await readStorage(), /Lindqvist|Maya|tindral/);

  await chooseCompany('mellby');
  await page.getByPlaceholder('2FA code').fill('246810');
  await enterPassword('twofactor');
  await arriveHome();
  const { headers } = journey.sandbox.control.requests('/mobiles/getUserProfile').at(-1) ?? {};
  assert.equal(headers?.['x-subdomain'], 'mellby');
});

test('every refusal says why', async () => {
  await openPasswordForm();
  const refusals = {
    nobody: 'Login or password is not correct.',
    locked: 'You have made too many unsuccessful login attempts.',
    inactive: 'Account pending validation',
    suspended: 'Your account is suspended.',
    'blocked.ip': 'Your are not allowed to log into the platform on this network.',
    'user.limit': 'Your platform has reached its maximum number of users.',
    'expired.plan': 'Your Orvanta plan has expired.',
  };
  for (const [username, message] of Object.entries(refusals)) {
    await enterPassword(username);
    await see(message);
  }
  await enterPassword('learner', 'wrong');
  await see('After 4 more unsuccessful login attempts your account will be suspended.');
  await visitor.setOffline(true);
  await enterPassword('learner');
  await see('Something went wrong, please try again later');
  await see('No Internet connection');
});
