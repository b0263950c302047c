import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';

import { type Journey, startJourney, untilStored } from '../support/journey';
import { locatorsOf } from '../support/locators';

let journey: Journey;
before(async () => {
  journey = await startJourney();
});
beforeEach(() => journey.reset());
after(() => journey.stop());

const { button } = locatorsOf(() => journey.page);
const heading = (name: string) => journey.page.getByRole('heading', { name, exact: true });

test('swipes through the news in a loop, and reads an article', async () => {
  const { page, signIn } = journey;
  await signIn();
  await button('Next (1/4)').waitFor();
  await page.mouse.move(60, 160);
  await page.mouse.down();
  await page.mouse.move(340, 160, { steps: 10 });
  await page.mouse.up();
  await button('Next (4/4)').click();
  // The next move is automatic.
  await button('Next (2/4)').waitFor();
  await button(/The winter range has arrived/).click();
  await heading('THE WINTER RANGE HAS ARRIVED').waitFor();
  await page.frameLocator('iframe').getByText('Storm Dome stands by').waitFor();
});

test('shows the stored sections when the backend cannot be reached', async () => {
  const { page } = journey;
  await journey.signIn();
  await button(/^Next/).waitFor();
  await untilStored(page, 'Your first season');
  await untilStored(page, 'The winter range');
  await page.route(/:1080/, route => route.abort());
  await page.goto('/Home');
  await button(/Your first season/).waitFor();
  await button(/^Next/).waitFor();
  await page.unrouteAll();
});

test('leads a learner without trainings to the catalog', async () => {
  await journey.signIn('newcomer');
  await button('Browse the catalog').click();
  await journey.page.waitForURL(/Catalog/);
});

test("opens a customer's quick links, under a muted video", async () => {
  const { page, signIn } = journey;
  await signIn('student');
  await page.waitForFunction("(video => video?.muted && !video.paused)(document.querySelector('video'))");
  assert.equal(await button('Absences').count(), 0);
  await button('Mes services').click();
  await button('Nous sommes à votre écoute').waitFor();
  assert.equal(await button('E-Enquête').count(), 0);
  await button('Absences').click();
  await heading('ABSENCES').waitFor();
  await page.frameLocator('iframe').getByText('Aucune absence').waitFor();
});

test('talks with the coach, and finds a message that came while the app was closed', async () => {
  const { page, sandbox, signIn } = journey;
  await signIn();
  await button('Yes, please').click();
  await button('MY WEEK').click();
  await page.getByText('trainings finished').waitFor();
  await page.getByPlaceholder('Write your message...').fill('Any new training?');
  await page.keyboard.press('Enter');
  await page.getByText('This one is new for you.').waitFor();
  await untilStored(page, 'This one is new for you.');
  await untilStored(page, '\\"unreadMessage\\":0');

  await page.goto('about:blank');
  sandbox.control.sendCoachMessage('learner', 'Your workshop is in three days.');
  sandbox.control.sendCoachMessage('learner', 'Bring your socks.');
  await page.goto('/Home');
  await heading('MY TRAININGS').waitFor();
  assert.equal(await button('Yes, please').count(), 0);
  await button(/^Bexa \(\d+\)/).click();
  await page.getByText('Bring your socks.').waitFor();
  await page.getByText('Any new training?').waitFor();
});
