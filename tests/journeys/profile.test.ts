import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';

import { PASSWORD } from '../../sandbox/data/learners';
import { checkDialog } from '../support/axe';
import { type Journey, startJourney, until, untilStored } from '../support/journey';
import { locatorsOf } from '../support/locators';
import { download, goOffline, goOnline, readStorage } from '../support/offline';
import { stepRoute } from '../support/questions';
import { openSettingsTab } from '../support/settings';

let journey: Journey;

before(async () => {
  journey = await startJourney();
});
beforeEach(() => journey.reset());
after(() => journey.stop());

const { button, see } = locatorsOf(() => journey.page);
const row = (name: string) => journey.page.getByRole('group', { name, exact: true });

/** Presses the control and returns the text of the window that it opens. */
const readNewWindow = async (press: () => Promise<void>, heading: string) => {
  const [popup] = await Promise.all([journey.page.context().waitForEvent('page'), press()]);
  await popup.getByRole('heading', { name: heading }).waitFor();
  const text = await popup.locator('body').innerText();
  await popup.close();
  return text;
};

test('a learner edits their profile and still sees it after a restart', async () => {
  const { page } = journey;
  await journey.signIn('learner', '/Settings');
  await button('Edit my profile').click();
  await page.getByLabel('Last name').fill('Lindqvist-Berg');
  await page.getByRole('textbox', { name: 'Store' }).fill('Atlantis');
  await page.getByRole('combobox', { name: 'Region' }).selectOption({ label: 'West' });
  await button('Apply').click();
  await page.getByRole('dialog').getByRole('alert').waitFor();
  await checkDialog(page);
  await page.getByRole('textbox', { name: 'Store' }).fill('Bergen');
  await button('Apply').click();
  await see('Maya Lindqvist-Berg');

  await untilStored(page, 'Lindqvist-Berg');
  await page.reload();
  for (const text of ['Maya Lindqvist-Berg', 'Bergen', 'West', '2021/03/15']) await see(text);
});

test('a learner changes their picture', async () => {
  const { page } = journey;
  await journey.signIn('newcomer', '/Profile');
  await button(/^Upload a photo/).click();
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('dialog').getByText('Upload a photo').click(),
  ]);
  await chooser.setFiles('sandbox/storage/pictures/portrait-maya.jpg');
  await page.locator('img[src*="user-profile-picture"]').waitFor({ state: 'attached' });
});

test('a learner changes their password and signs in with it', async () => {
  const { page } = journey;
  const newPassword = 'Summit_4807&+';
  await journey.signIn('veteran');
  await openSettingsTab(page);
  await button('Change').click();
  await page.getByLabel(/^Current password/).fill('Not-mine-1');
  await page.getByLabel('New password *', { exact: true }).fill(newPassword);
  await page.getByLabel(/^Confirm new password/).fill(newPassword);
  await button('Apply').click();
  await page.locator('input[aria-invalid="true"]').waitFor();
  await page.getByLabel(/^Current password/).fill(PASSWORD);
  await button('Apply').click();
  await see('Your password has been changed');

  await button('Log out').click();
  await see('What is your platform URL?');
  await page.getByRole('textbox').fill('tindral');
  await button('Confirm').click();
  await button('Login and password').click();
  await page.getByPlaceholder('Login').fill('veteran');
  await page.getByPlaceholder('Password').fill(newPassword);
  await button('Log in').click();
  await page.waitForURL('**/Home');
});

test('a learner switches to Arabic and back, with a restart each time', async () => {
  const { page } = journey;
  await journey.signIn('newcomer');
  await openSettingsTab(page);
  await page.getByRole('combobox', { name: 'Language' }).selectOption('ar-SA');
  await button('Cancel').click();
  assert.equal(await page.getByRole('combobox', { name: 'Language' }).inputValue(), 'en-US');

  await page.getByRole('combobox', { name: 'Language' }).selectOption('ar-SA');
  await Promise.all([page.waitForEvent('load'), button('Ok').click()]);
  await page.getByRole('tab', { name: 'الإعدادات' }).click();
  assert.equal(await page.locator('html').getAttribute('dir'), 'rtl');

  await page.getByRole('combobox', { name: 'اللغة' }).selectOption('en-US');
  await Promise.all([page.waitForEvent('load'), button('حسنًا').click()]);
  await see('My information');
  assert.notEqual(await page.locator('html').getAttribute('dir'), 'rtl');
});

test('a learner removes their downloads, which then no longer open offline', async () => {
  const { page, signIn } = await journey.openDevice();
  const listFiles = async () => (await readStorage(page, 'files')).map(([path]) => path);
  const countDownloads = async () =>
    (await readStorage(page, 'values')).filter(([, value]) => String(value).includes('"terminated"')).length;
  const openGuideOffline = async () => {
    await goOffline(page);
    await page.goto(stepRoute(10103, 'document'));
  };

  await signIn('learner', '/Training?trainingId=101&trainingProgress=1');
  for (const title of ['The boot fitting guide', 'The five-point fit']) await download(page, title);
  await until(page, async () => (await countDownloads()) === 2);
  const downloaded = (await listFiles()).filter(path => /\.(pdf|mp4|webm)$/.test(path));
  assert.equal(downloaded.length, 2);
  await openGuideOffline();
  await page.locator('canvas').first().waitFor();

  await goOnline(page);
  await page.goto('/Profile');
  await openSettingsTab(page);
  await page.getByRole('group', { name: 'Downloaded trainings' }).getByRole('button').click();
  await page.getByText('Downloaded trainings have been removed').waitFor();
  await until(page, async () => (await countDownloads()) === 0);
  assert.deepEqual(
    (await listFiles()).filter(path => downloaded.includes(path)),
    [],
  );

  await openGuideOffline();
  await page.getByText('Something went wrong').first().waitFor();
  await page.close();
});

test('a learner removes cached images, and reads the terms and the policy', async () => {
  const { page } = journey;
  await journey.signIn();
  await openSettingsTab(page);
  await row('Cached images').getByRole('button').click();
  await see('Cached images have been removed');

  await button('Terms of use').click();
  await page.waitForURL('**/Terms');
  await button('Back').click();
  await button('Privacy policy').click();
  await page.frameLocator('iframe').getByText('What is kept').waitFor();
});

test('a learner asks for their account to be deleted and is signed out', async () => {
  await journey.signIn('newcomer');
  await openSettingsTab(journey.page);
  await button('Request').click();
  await button('Ok').click();
  await see('What is your platform URL?');
  assert.equal(journey.sandbox.control.requests('/mobiles/requestAccountDeletion').length, 1);
});

test('a learner opens a certificate, then filters their legal documents and downloads one', async () => {
  const { page } = journey;
  await journey.signIn('learner', '/Profile');
  await readNewWindow(() => page.getByRole('link', { name: 'Boot fitting' }).click(), 'Boot fitting');

  await button(/Legal documents/).click();
  await button('Filters').click();
  await page.getByRole('combobox', { name: 'Document type' }).selectOption({ label: 'Path program' });
  await page.getByPlaceholder('Search').fill('climbing');
  await button('Apply').click();
  await see('1 result');
  assert.match(await readNewWindow(() => button('Download').click(), 'Path program'), /Climbing specialist/);
});
