import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';

import { endDoubleTap, type Journey, startJourney, untilStored } from '../support/journey';

let journey: Journey;
before(async () => {
  journey = await startJourney();
});
beforeEach(() => journey.reset());
after(() => journey.stop());

const button = (name: string | RegExp) => journey.page.getByRole('button', { name });
const tab = (name: string) => journey.page.getByRole('tab', { name, exact: true });
const text = (wanted: string | RegExp) => journey.page.getByText(wanted).filter({ visible: true }).first();
const isAt = (route: string, params: Record<string, number>) =>
  journey.page.waitForURL(
    ({ pathname, searchParams }) =>
      pathname === route &&
      Object.entries(params).every(([key, value]) => searchParams.get(key) === String(value)),
  );

test('lists the trainings by progress and filters all three tabs', async () => {
  const { page, signIn } = journey;
  await signIn('learner', '/MyTrainings');
  await button('Fitting a boot').waitFor();

  await button('Filters').click();
  await page.getByPlaceholder('Search').fill('FI');
  await button('Apply').click();
  await button('Tents for every season').waitFor({ state: 'detached' });
  await text('2 results').waitFor();
  await tab('Finished').click();
  await button('Fire safety').waitFor();
  await text('1 result').waitFor();

  await button('Filters').click();
  await button('Reset filters').click();
  await button('Close').click();
  await button('Apply').waitFor({ state: 'detached' });
  await button('Filters').click();
  assert.equal(await page.getByPlaceholder('Search').inputValue(), 'FI');

  await button('Reset filters').click();
  await page.getByRole('combobox', { name: 'Training path' }).selectOption('61');
  await button('Apply').click();
  await button('Welcome to Tindral').waitFor();
  assert.equal(await button('Behind the store').count(), 0);

  await untilStored(page, '\\"trainingPath\\":\\"61\\"');
  await page.goto('/MyTrainings?initialTabIndex=0');
  await button('Ready for the trail').waitFor();
  assert.equal(await page.getByRole('button', { name: 'Leading a shift', disabled: true }).count(), 1);
});

test('keeps the place in a list, but shows the first results of a filter', async t => {
  const { page, signIn } = journey;
  t.after(() => page.setViewportSize({ width: 390, height: 844 }));
  await page.setViewportSize({ width: 390, height: 500 });
  await signIn('learner', '/MyTrainings');
  const last = button('Returns, repairs and complaints');
  await last.scrollIntoViewIfNeeded();
  const place = await last.boundingBox();
  await tab('Finished').click();
  await button('Fire safety').waitFor();
  await tab('Ongoing').click();
  await last.click();
  await isAt('/Training', {});
  await page.goBack();
  assert.deepEqual(await last.boundingBox(), place);

  await button('Filters').click();
  await page.getByPlaceholder('Search').fill('in');
  await button('Apply').click();
  await button('Tents for every season').waitFor({ state: 'detached' });
  const { y = 0 } = (await text('4 results').boundingBox()) ?? {};
  assert.ok(y > 110, `The results start at ${y}`);
});

test('shows a failed list in its own tab and retries it', async () => {
  const { page, signIn } = journey;
  await signIn('learner', '/MyTrainings');
  await button('Fitting a boot').waitFor();
  // Matched by its query: the home screen below requests the same path.
  await page.route(/trainingStatusType=completed/, route => route.abort(), { times: 1 });
  await tab('Finished').click();
  await page.getByRole('alert').getByRole('button', { name: 'Retry' }).click();
  await button('Fire safety').waitFor();
});

test('reads a training, its results and ranking, and goes on to the next element', async () => {
  await journey.signIn('learner', '/MyTrainings');
  await button('Fitting a boot').click();
  await text('KNOW THE FOOT').waitFor();
  await tab('Information').click();
  await text('Tindral five-point fit').waitFor();
  await text('Jonas Brandt').waitFor();
  await tab('Results').click();
  await button(/My assessments.*3 skills/).waitFor();
  await tab('Group ranking').click();
  await text('Store team Leeds').waitFor();
  await button('Keep learning').click();
  await isAt('/Step', { trainingId: 101, stepId: 10104 });
});

test('locks the steps ahead in a sequential training', async () => {
  await journey.signIn('learner', '/Training?trainingId=102&trainingProgress=16');
  assert.ok(await button(/Pick the better question.*Locked/).isDisabled());
  await button(/Open and closed questions.*To do/).click();
  await isAt('/Step', { trainingId: 102, stepId: 10202 });
});

test('replaces the tabs by a web page, a closed access period or an error', async () => {
  const { page, signIn } = journey;
  await signIn('learner', '/Training?trainingId=115');
  await page.frameLocator('iframe').getByText('Nine avalanches in ten').waitFor();
  for (const [trainingId, message] of [
    [116, 'Training accessible from'],
    [117, 'Training no longer accessible.'],
    [999, 'Something went wrong'],
    [121, 'Information'],
  ] as const) {
    await page.goto(`/Training?trainingId=${trainingId}`);
    await text(message).waitFor();
  }
});

test('ends a training with its path, a pending exam or what is left to do', async () => {
  const { page, signIn } = journey;
  await signIn('learner', '/TrainingEnd?trainingId=106');
  await text('You completed the training Fire safety.').waitFor();
  await button('Next training').click();
  await isAt('/Training', { trainingId: 101 });

  await page.goto('/TrainingEnd?trainingId=114');
  await text('Congratulations').waitFor();
  assert.equal(await button('Keep learning').count(), 0);

  await page.goto('/TrainingEnd?trainingId=102');
  await button('Keep learning').click();
  await isAt('/Step', { trainingId: 102, stepId: 10202 });
});

test('walks through a new training to its end, and finds it among the finished ones', async () => {
  const { page, signIn } = journey;
  await signIn('learner', '/MyTrainings?initialTabIndex=0');
  await button('Ready for the trail').click();
  const openStep = async (control: string | RegExp, stepId: number) => {
    const tracked = page.waitForResponse(new RegExp(`UniqueUSS/${stepId}`));
    await button(control).click();
    await tracked;
    await endDoubleTap(page);
  };
  await openStep('Keep learning', 10801);
  for (const stepId of [10802, 10803, 10804]) await openStep(/^Next/, stepId);
  await button(/^Finish/).click();

  // The video only counts once it has been played to its end.
  await text('Be careful').waitFor();
  await openStep('Keep learning', 10802);
  const completed = page.waitForResponse(response => response.request().method() === 'PUT', {
    timeout: 60_000,
  });
  await page.waitForFunction('document.querySelector("video")?.duration > 0');
  await page.locator('video').evaluate((video: HTMLVideoElement) => {
    video.muted = true;
    video.playbackRate = 8;
    return video.play();
  });
  await completed;
  for (const stepId of [10803, 10804]) await openStep(/^Next/, stepId);
  await button(/^Finish/).click();
  await text('You completed the training Ready for the trail.').waitFor();
  await button('Close').click();
  await isAt('/Training', { trainingId: 108 });
  await button('Keep learning').waitFor({ state: 'detached' });
  await button('Back').click();
  await tab('Finished').click();
  await button('Ready for the trail').waitFor();
});

test('scrolls to the last of 500 steps without rendering them all', { timeout: 90_000 }, async () => {
  const { page, signIn } = journey;
  await signIn('veteran', '/Training?trainingId=120&trainingProgress=1');
  const rows = button(/^Download:/);
  await rows.first().hover();
  const headings = page.getByRole('heading', { level: 2 });
  const seen = new Set<string>();
  while (seen.size < 30) {
    await page.mouse.wheel(0, 2000);
    for (const heading of await headings.allTextContents()) seen.add(heading);
  }
  assert.ok((await rows.count()) < 350);
});

// Last, because the page stays offline.
test('shows what was stored when it starts offline', async () => {
  const { page, signIn } = journey;
  await signIn('learner', '/MyTrainings');
  await button('Fitting a boot').click();
  await tab('Results').click();
  await text('Time spent').waitFor();
  await untilStored(page, 'Store team Leeds');
  await untilStored(page, 'nbSkills');

  // The page itself must still load, so only the backend is cut off.
  await page.addInitScript({ content: "Object.defineProperty(navigator, 'onLine', { get: () => false })" });
  await page.route(/:1080\//, route => route.abort());
  await page.goto('/MyTrainings');
  await button('Fitting a boot').click();
  assert.ok(await button(/^Lacing away heel lift/).isDisabled());
  assert.equal(await button('Keep learning').count(), 0);
  await tab('Results').click();
  await page.getByText('Time spent').waitFor();
  await button('Back').click();
  await button('Tents for every season').click();
  await page.getByText('Something went wrong').waitFor();
});
