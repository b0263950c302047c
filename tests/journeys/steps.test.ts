import assert from 'node:assert/strict';
import { after, afterEach, before, beforeEach, test } from 'node:test';

import { checkDialog } from '../support/axe';
import {
  endDoubleTap,
  type Journey,
  startJourney,
  until as untilSandbox,
  untilStored,
} from '../support/journey';
import { download, goOffline, goOnline } from '../support/offline';

let journey: Journey;

before(async () => {
  journey = await startJourney();
});
beforeEach(() => journey.reset());
afterEach(() => {
  const refused = journey.sandbox.control.requests().filter(({ refusal }) => refusal);
  assert.deepEqual(
    refused.map(({ path, refusal }) => `${path}: ${refusal}`),
    [],
  );
});
after(() => journey.stop());

const button = (name: string | RegExp) => journey.page.getByRole('button', { name, exact: true }).last();
const frame = () => journey.page.frameLocator('iframe');

const goOn = async (name = 'Next') => {
  await endDoubleTap(journey.page);
  await button(name).click();
};

const openStep = (stepId: number, stepType: string) =>
  journey.signIn(
    'learner',
    `/Step?trainingId=${Math.floor(stepId / 100)}&stepId=${stepId}&stepType=${stepType}&title=Step`,
  );

const requests = (path: string) =>
  journey.sandbox.control.requests(path).filter(({ status }) => status === 200);

const until = (isMet: () => boolean) => untilSandbox(journey.page, isMet);

const sent = (path: string, field: string) => requests(path).map(({ body }) => Object(body)[field]);
const activities = (stepId: number) => sent(`/stepdatas/addStepData/${stepId}`, 'value');
const untilActivity = (stepId: number, value: string) => until(() => activities(stepId).includes(value));
const untilState = (stepId: number) =>
  until(() => requests(`/userstepstates/UniqueUSS/${stepId}`).length > 0);
const untilCompleted = () => until(() => requests('/userstepstates').some(({ method }) => method === 'PUT'));

test('a training is played from its first step to its end', async () => {
  const { page } = journey;
  await journey.signIn('learner', '/Training?trainingId=108&title=Ready');
  await page.getByRole('tab', { name: 'Steps' }).click();
  await page.getByText('What goes where in a backpack').click();
  await page.getByText('Twelve kilos can feel like nine').waitFor();
  await endDoubleTap(page);
  // On a busy machine, the second tap could arrive too late to belong to the first.
  await page.evaluate(() => {
    const start = performance.now();
    performance.now = () => start;
  });
  await button('Next').dblclick({ delay: 100 });
  await page.evaluate(() => Reflect.deleteProperty(performance, 'now'));

  const video = page.locator('video');
  await untilState(10802);
  await video.evaluate(async (element: HTMLVideoElement) => {
    element.muted = true;
    await element.play();
  });
  await untilActivity(10802, 'play');
  await video.evaluate((element: HTMLVideoElement) => element.requestFullscreen());
  await untilActivity(10802, 'fullscreen');
  await video.evaluate(async (element: HTMLVideoElement) => {
    await document.exitFullscreen();
    element.currentTime = element.duration - 0.5;
  });
  await untilCompleted();
  await untilActivity(10802, 'complete');
  // A stream whose sound outlasts its playlist grows once its last segment has loaded.
  assert.ok((await video.evaluate((element: HTMLVideoElement) => element.duration)) < 28.5);
  assert.deepEqual(activities(10802).sort(), ['complete', 'fullscreen', 'mute', 'play', 'viewSmartphone']);
  await goOn();

  await frame().getByAltText('Page 4').waitFor();
  assert.equal(await video.count(), 0);
  await goOn();
  await untilState(10804);
  await goOn('Finish');
  await page.getByText(/Congratulations/).waitFor();
  assert.deepEqual(sent('/userstepstates/UniqueUSS', 'state'), ['success', 'pending', 'success', 'success']);
});

test('a step left before it has loaded is not tracked', async () => {
  const { page, sandbox } = journey;
  await openStep(10801, 'text');
  await untilState(10801);
  const release = sandbox.control.hold({ path: '/step_video' });
  await goOn();
  await until(() => sandbox.control.requests('/step_video').length > 0);
  await button('Back').click();
  await button('Previous').waitFor({ state: 'detached' });
  release();
  await untilStored(page, 'fitting-a-boot.m3u8');
  assert.deepEqual(
    sandbox.control.requests().filter(({ path }) => /(USS|addStepData)\/10802/.test(path)),
    [],
  );
});

test('an audio webcast plays, seeks, mutes and finishes', async () => {
  const { page } = journey;
  const toggle = (pressed: boolean) => page.getByRole('button', { name: 'Step', pressed }).click();
  await openStep(11911, 'webcast');
  await page.getByText(/^00:00 \/ 00:\d\d$/).waitFor();
  await toggle(false);
  await page.getByText(/^00:0[1-9] \//).waitFor();
  await toggle(true);

  const position = page.getByRole('slider', { name: 'Progress' });
  const { width = 0 } = (await position.boundingBox()) ?? {};
  await position.click({ position: { x: width - 14, y: 22 } });
  await page.getByText(/^00:[1-9]\d \//).waitFor();
  await page.getByRole('slider', { name: '🔊' }).press('Home');
  await toggle(false);
  await untilCompleted();
  await untilActivity(11911, 'complete');
  await page.getByText(/^00:00 \//).waitFor();
  assert.deepEqual(activities(11911).sort(), ['complete', 'mute', 'pause', 'play', 'play', 'viewSmartphone']);
});

test('web pages, embedded documents and every kind of recording open', async () => {
  await openStep(10902, 'iframe');
  await frame().getByText('Freezing level').waitFor();
  await openStep(11906, 'document');
  await frame().frameLocator('iframe').getByText('Boot sizes').waitFor();
  await openStep(11909, 'video');
  await frame().locator('video').waitFor();
  for (const stepId of [11910, 11912, 11913]) {
    await goOn();
    await untilState(stepId);
    await journey.page.waitForFunction(() => (document.querySelector('video')?.duration ?? 0) > 20);
    if (stepId !== 11910) continue;
    await goOn();
    await untilState(11911);
  }
});

test('H5P and LTI tools accept the signed launch', async () => {
  const { page } = journey;
  await openStep(10903, 'h5p');
  await frame().getByText('A dark tower').click();
  await frame().getByText('Cumulonimbus').waitFor();
  await goOn();

  await frame().getByText('Welcome, Maya.').waitFor();
  const opened = page.context().waitForEvent('page');
  await frame().getByText('Download the handout').click();
  await opened;
  await frame().getByRole('button', { name: 'Finish the course' }).click();
  await frame().getByText('Well done').waitFor();
  assert.equal(requests('/lti/launch').length, 2);
  assert.deepEqual(sent('/userstepstates/UniqueUSS', 'state'), ['success', 'pending']);
});

test('a picked file is handed in', async () => {
  const { page } = journey;
  await openStep(11304, 'fileupload');
  const chooser = page.waitForEvent('filechooser');
  await button('Upload your file here').click();
  await (
    await chooser
  ).setFiles({ name: 'Relevé 1.PDF', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') });
  await page.getByRole('link', { name: 'Relevé 1.PDF' }).waitFor();
  assert.equal(String(sent('/mobiles/uploadS3File', 'file')[0].bytes), '%PDF-1.4');

  await openStep(11304, 'fileupload');
  await page.getByRole('link', { name: 'Relevé 1.PDF' }).waitFor();
});

test('comments are read, written as plain text and replied to', async () => {
  const { page } = journey;
  await openStep(10801, 'text');
  await button('Comments').click();
  await button('Write a comment').click();
  await page.keyboard.type('<b>Tea</b> & cake\nfirst');
  await button('Send').click();
  await page.getByRole('dialog').getByText('<b>Tea</b> & cake').waitFor();

  await checkDialog(page);
  await button('See 2 replies').click();
  await page.getByText('a wet flysheet').waitFor();
  await page.getByRole('button', { name: 'Reply', exact: true }).first().click();
  await page.getByPlaceholder('Reply to Amina El Idrissi').fill('Thanks');
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await page.getByRole('dialog').getByText('Thanks').waitFor();
  assert.deepEqual(
    requests('/stepcomments')
      .filter(({ method }) => method === 'POST')
      .map(({ body }) => body),
    [
      { idstep: '10801', content: '<p>&lt;b&gt;Tea&lt;/b&gt; &amp; cake<br>first</p>' },
      { idstep: '10801', idparent: '8001', content: '<p>Thanks</p>' },
    ],
  );
});

test('downloaded documents open offline, and an image zooms', async t => {
  const { page } = journey;
  t.after(() => goOnline(page));
  await journey.signIn('learner', '/Training?trainingId=119');
  await page.getByRole('tab', { name: 'Steps' }).click();
  const titles = [
    'Boot fitting guide (editable)',
    'Store plan',
    'Audio guide: listening to customers',
    'Film: fitting a boot',
  ];
  for (const title of titles) await download(page, title);
  await goOffline(page);

  await page.getByText('Boot fitting guide (editable)').click();
  const directionInArabic = await page
    .locator('canvas')
    .first()
    .evaluate(canvas => {
      canvas.parentElement?.setAttribute('dir', 'rtl');
      return getComputedStyle(canvas).direction;
    });
  assert.equal(directionInArabic, 'ltr', 'Text drawn right to left is garbled');
  await goOn();
  const image = page.getByRole('img', { name: 'Store plan' });
  await image.waitFor();
  await page.mouse.click(195, 400);
  await page.waitForFunction(
    () => document.querySelector('[alt="Store plan"]')!.getBoundingClientRect().width > 580,
  );
  await goOn();
  await page.getByText('00:00 / 00:14').waitFor();
  await goOn();
  await page.waitForFunction(() => (document.querySelector('video')?.duration ?? 0) > 20);
  await goOn();
  await page.getByText('Something went wrong').waitFor();
});

test("the browser's Back button waits for a body that saves its progress", async () => {
  const { page } = journey;
  await journey.signIn('learner', '/Training?trainingId=110');
  await page.getByRole('tab', { name: 'Steps' }).click();
  await page.getByText('Passwords and phishing').click();
  await page.locator('iframe').waitFor();
  const start = Date.now();
  await page.evaluate(() => history.back());
  await button('Previous').waitFor({ state: 'detached' });
  assert.ok(Date.now() - start >= 1400);
  await page.waitForURL(/\/Training\?/);
});

// Last, because the mocked clock cannot be removed from the page.
test('two pings go out in 25 seconds, and none in the background', async () => {
  const { page } = journey;
  const pings = () => requests('/stepdatas/updateSessionTime/10801').length;
  const setVisibility = (value: string) =>
    page.evaluate(state => {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, value);
  await page.clock.install();
  await openStep(10801, 'text');
  await untilActivity(10801, 'viewSmartphone');
  await setVisibility('hidden');
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 60_000));
  await page.clock.runFor(60_000);

  await setVisibility('visible');
  await page.clock.runFor(25_000);
  await until(() => pings() >= 2);
  await setVisibility('hidden');
  await page.clock.runFor(60_000);
  await page.clock.resume();
  await goOn();
  await untilActivity(10802, 'viewSmartphone');
  assert.equal(pings(), 2);
});
