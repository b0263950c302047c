import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';

import { type Journey, scrollUntil, startJourney } from '../support/journey';
import { locatorsOf } from '../support/locators';

let journey: Journey;

before(async () => {
  journey = await startJourney();
});
beforeEach(() => journey.reset());
after(() => journey.stop());

const { button, see } = locatorsOf(() => journey.page);
const openDetails = (title: string) =>
  journey.page.getByRole('group', { name: title }).getByRole('button', { name: 'More details' }).click();

test('a learner filters their objectives and follows one to its trainings', async () => {
  const { page } = journey;
  await journey.signIn('learner', '/Profile');
  await button(/Ongoing objectives/).click();
  await button('Filters').click();
  await page.getByRole('checkbox', { name: 'With experience points' }).click();
  await page.getByRole('textbox', { name: 'Experience points ≥' }).fill('250');
  await button('Apply').click();
  await see('2 results');

  await openDetails('Ready for the hiking season');
  await see('You still have to finish 3 of the following 4 trainings');
  await button(/^Fitting a boot/).click();
  await page.waitForURL(/\/Training\?.*trainingId=101/);
  await page.goBack();
  // Not with the mouse: scrolling to the button collapses the header, which can move it away in mid-click.
  await button(/^Layering for cold weather/).press('Enter');
  await page.waitForURL(/\/CatalogTraining\?.*trainingId=2001/);
});

test('each category of an objective opens the catalog on that category', async () => {
  const { page } = journey;
  await journey.signIn('learner', '/Profile');
  for (const [category, id] of [
    ['Safety', 73],
    ['Customers', 72],
  ]) {
    await page.getByRole('tab', { name: 'Profile' }).click();
    await button(/Ongoing objectives/).click();
    await openDetails('Ten hours of safety and service');
    await Promise.all([
      page.waitForResponse(response => response.url().includes(`categories=${id}`)),
      button(new RegExp(`^${category}`)).click(),
    ]);
    await page.getByRole('tab', { name: 'Catalog', selected: true }).waitFor();
  }
});

test('the levels header follows a tap and a drag, collapses on scroll and opens with the next tab', async () => {
  const { page } = journey;
  await journey.signIn('learner', '/Objectives');
  await button('Alpinist').click();
  const title = page.getByRole('heading', { name: 'Alpinist' });
  await title.waitFor();
  await button('Alpinist').hover();
  const { y = 0 } = (await button('Alpinist').boundingBox()) ?? {};
  await page.mouse.down();
  await page.mouse.move(385, y + 40, { steps: 10 });
  await page.mouse.up();
  await page.waitForFunction(() => {
    const box = document.querySelector('[aria-label="Trekker"]')?.getBoundingClientRect();
    return box && Math.round(box.x + box.width / 2) === window.innerWidth / 2;
  });
  await page.getByRole('heading', { name: 'Trekker' }).waitFor();

  const untilPointsOpacity = async (opacity: string) =>
    page.waitForFunction(
      ([line, wanted]) => line?.parentElement && getComputedStyle(line.parentElement).opacity === wanted,
      [await page.getByText('370 points').elementHandle(), opacity] as const,
    );
  await page.getByText('Ready for the hiking season').hover();
  await page.mouse.wheel(0, 300);
  await untilPointsOpacity('0');
  await page.getByRole('tab', { name: 'Completed' }).click();
  await untilPointsOpacity('1');

  // The header stays collapsed in landscape, with the points beside the title.
  await page.setViewportSize({ width: 844, height: 390 });
  await page.getByRole('heading', { name: 'Trekker' }).locator('..').getByText('370 points').waitFor();
  await page.setViewportSize({ width: 390, height: 844 });
});

test('a learner without objectives lands on the last tab, below the first level', async () => {
  const { page } = journey;
  await journey.signIn('newcomer');
  await page.goto('/Objectives');
  await see('No completed objective');
  await page.getByRole('heading', { name: 'Day walker' }).waitFor();
  assert.equal(await page.getByText('0 points', { exact: true }).count(), 1);

  // Tabbing must not reach the levels that are off screen, which would scroll the header sideways.
  await button('Trekker').focus();
  await page.keyboard.press('Tab');
  await page.locator('[role="tab"]:focus').waitFor();
});

test('a learner pages through the assessments of a skill', async () => {
  const { page } = journey;
  await journey.signIn('learner', '/Skills?trainingId=101');
  await button('See all (23)').click();
  await page.waitForURL(/\/Assessments/);
  await page.getByText('Still learning').first().hover();
  await scrollUntil(page.getByText('No more assessments'));
});
