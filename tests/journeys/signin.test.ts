import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';

import type { BrowserContext, Page } from 'playwright-core';

import { PASSWORD } from '../../sandbox/data/learners';
import { type Journey, startJourney, until, untilStored } from '../support/journey';
import { locatorsOf } from '../support/locators';
import { logOut } from '../support/settings';

let journey: Journey;
let visitor: BrowserContext;
let page: Page;

before(async () => {
  journey = await startJourney();
});
after(() => journey.stop());

/** Each test gets a fresh browser context. */
beforeEach(async () => {
  await visitor?.close();
  await journey.reset();
  ({ page } = await journey.openDevice({ reducedMotion: 'reduce' }));
  visitor = page.context();
  await page.goto('/');
});

const { see } = locatorsOf(() => page);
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

/** Waits until none of these words is left in browser storage. */
const untilForgotten = (words: RegExp) =>
  until(page, async () => !words.test(JSON.stringify(await visitor.storageState({ indexedDB: true }))));

test('a learner finds their company, signs in and stays signed in', async () => {
  await chooseCompany('nobody');
  await see("We couldn't find your company. Try again!");
  await openPasswordForm();
  await enterPassword('learner');
  await arriveHome();
  await page.reload();
  await arriveHome();
});

test("the next user sees none of the previous learner's data", async () => {
  await openPasswordForm();
  await enterPassword('learner');
  await arriveHome();
  await untilStored(page, 'Lindqvist');

  await logOut(page);
  await see('What is your platform URL?');
  await untilForgotten(/Lindqvist|Maya|tindral/);

  await chooseCompany('mellby');
  await page.getByPlaceholder('2FA code').fill('246810');
  await enterPassword('twofactor');
  await arriveHome();
  await untilStored(page, 'Freya');
  const { headers } = journey.sandbox.control.requests('/mobiles/getUserProfile').at(-1) ?? {};
  assert.equal(headers?.['x-subdomain'], 'mellby');
});

test('after a session that ended by itself, the company is filled in, even after a restart', async () => {
  await openPasswordForm();
  await enterPassword('learner');
  await arriveHome();
  await untilStored(page, 'Lindqvist');
  journey.sandbox.control.revokeTokens();
  await page.reload();
  await see('What is your platform URL?');
  await untilForgotten(/Lindqvist/);
  await page.reload();
  assert.equal(await page.getByRole('textbox').inputValue(), 'tindral');
  await press('Confirm');
  await see('Log in with');
});

test('every rejected sign-in shows its reason', async () => {
  await openPasswordForm();
  const refusals = {
    nobody: 'Login or password is not correct.',
    locked: 'You have made too many unsuccessful login attempts.',
    inactive: 'Account pending validation',
    suspended: 'Your account is suspended.',
    'blocked.ip': 'You are not allowed to log into the platform on this network.',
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

test('going back cancels a sign-in in progress', async () => {
  await openPasswordForm();
  let admit = () => {};
  const isLeft = new Promise<void>(resolve => {
    admit = resolve;
  });
  await page.route(/canConnect/, async route => {
    await isLeft;
    await route.continue();
  });
  const request = page.waitForRequest(/canConnect/);
  await enterPassword('learner');
  await request;
  await press('Back');
  const admission = page.waitForResponse(/canConnect/);
  admit();
  await admission;
  await press('Login and password');
  assert.equal(await page.getByPlaceholder('Login').inputValue(), '');
  assert.equal(journey.sandbox.control.requests('/mobiles/getUserProfile').length, 0);
});

test('a two-factor company has its own theme, help text and code field', async () => {
  await chooseCompany('mellby');
  await see('Mellby Academy');
  await page.getByText('Need help?').click();
  await see(/extension 4400/);
  await press('Close');
  await page.getByPlaceholder('2FA code').fill('111111');
  await enterPassword('twofactor');
  await see('The two factor authorization code you entered was incorrect.');

  await page.getByRole('button', { name: 'Back' }).click();
  await see('What is your platform URL?');
  assert.equal(await page.getByText('Mellby Academy').count(), 0);
});

test('single sign-on runs the same admission check as other methods', async () => {
  const provider = page.frameLocator('iframe');
  const signIn = async (password = PASSWORD) => {
    await provider.getByLabel('User name').fill('learner');
    await provider.getByLabel('Password').fill(password);
    await provider.getByRole('button').click();
  };
  await chooseCompany('tindral');
  await press('Single sign-on');
  await signIn('Wrong-2026');
  await provider.getByText('Unknown user or password').waitFor();

  journey.sandbox.control.answerAdmission('NOT_ALLOWED_IP');
  await signIn();
  await see('You can only access the platform on an authorized network');

  journey.sandbox.control.answerAdmission(null);
  await signIn();
  await arriveHome();
  assert.equal(await page.getByRole('alert').count(), 0);
});

const choosePassword = async (password: string) => {
  await page.getByPlaceholder('Password', { exact: true }).fill(password);
  await page.getByPlaceholder('Confirm password').fill(password);
  await press('Change my password');
};

test('a required password change and the terms of use block the app, even after a restart', async () => {
  await openPasswordForm();
  await enterPassword('expired.password');
  await see('Change your password');
  await untilStored(page, 'Poole');
  await page.reload();
  await choosePassword(PASSWORD);
  await see('You must choose a different password from your old password');
  await choosePassword('password1');
  await see('Password must not contain any dictionary words');
  await choosePassword('Spring & 2027+');
  await press('Accept');
  assert.equal(await page.getByRole('alert').count(), 0);
  await arriveHome();
  assert.equal(journey.sandbox.control.learner('expired.password').password, 'Spring & 2027+');
});

test('the Back button does not skip the password change', async () => {
  await openPasswordForm();
  await enterPassword('learner');
  await arriveHome();
  await logOut(page);
  await openPasswordForm();
  await enterPassword('expired.password');
  await page.waitForURL(/PasswordChange/);

  await page.evaluate(`new Promise(resolve => {
    addEventListener('popstate', () => resolve());
    history.back();
  })`);
  await page.waitForURL(/PasswordChange/);
  await choosePassword('Spring & 2027+');
  await press('Accept');
  await arriveHome();
});

test('password reset responds the same for every login, and fails offline', async () => {
  await openPasswordForm();
  await page.getByText('Forgotten password').click();
  const login = page.getByPlaceholder('Login').last();
  await login.fill('nobody');
  await press('Send');
  await see('If this login exists');
  await visitor.setOffline(true);
  await login.fill('learner');
  await press('Send');
  await see('Something went wrong');
  await visitor.setOffline(false);
  await press('Send');
  await see('If this login exists');
  assert.deepEqual(
    journey.sandbox.control.mails().map(({ to }) => to),
    ['learner'],
  );
});

test('a new user signs up, activates the account and signs in', async () => {
  const { control } = journey.sandbox;
  const email = 'ola.berg@tindral.example';
  const signUp = () => press('Sign up');
  const field = (label: string) => page.getByLabel(label, { exact: true });
  const fill = (label: string, text: string) => field(label).fill(text);

  await openPasswordForm();
  await visitor.setOffline(true);
  await page.getByText('Sign up').click();
  await page.getByRole('button', { name: 'Retry' }).waitFor();
  await visitor.setOffline(false);
  await press('Retry');
  await fill('Email address *', 'learner');
  await signUp();
  await see('Please insert a valid email');
  await fill('Email address *', email);
  await fill('Password *', 'Spring2027');
  await fill('Confirm password *', 'Spring2027');
  await fill('First name *', 'Ola');
  await fill('Last name *', 'Berg');
  await field('Language *').selectOption('Deutsch');
  await field('Region *').selectOption('North');
  await fill('Store', 'leeds');
  await signUp();
  await see('Invalid custom field value');
  await fill('Store', 'Leeds');
  const colleague = control.learner('jonas');
  colleague.username = email;
  await signUp();
  await see('There is already an account with this username.');
  colleague.username = 'jonas';
  await signUp();
  await see('You just signed up!');

  await press('Back');
  await enterPassword(email, 'Spring2027');
  await see('Account pending validation');
  const { page: mail } = await journey.openDevice();
  await mail.goto(control.mails().at(-1)?.link ?? '');
  await mail.close();
  await enterPassword(email, 'Spring2027');
  await arriveHome();
  assert.deepEqual(control.learner(email).customFields, { 9: 'Leeds', 12: 'North' });
});
