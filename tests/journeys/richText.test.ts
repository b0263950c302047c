/*
 * Displays HTML as a company's terms of use and checks how the app copes with embedded pages,
 * tables and pictures that come from outside. The tests share one journey, and the helper that
 * shows the HTML changes the sandbox's data, resets the journey and signs in again, so each
 * document starts on a fresh screen. Frames are then read from the outside, by their text or their
 * height. The camera test loads its own pages on a separate device page instead.
 */
import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';

import { companies } from '../../sandbox/data/companies';
import { getFramingPage } from '../../src/kit/web/framingPage';
import { type Journey, startJourney } from '../support/journey';
import { goOffline, goOnline } from '../support/offline';

let journey: Journey;

before(async () => {
  // The browser grants the camera without asking and supplies a fake one. A refusal in the camera
  // test therefore comes from the framing page, not from a lack of hardware.
  journey = await startJourney({
    args: ['--use-fake-ui-for-media-stream', '--use-fake-device-for-media-stream'],
  });
});
after(() => journey.stop());

/** Shows the HTML as the company's terms of use. */
const show = async (html: string) => {
  // The text has to be in place before the sign-in, which is what brings up the terms.
  Object.assign(companies[0]?.settings.tos ?? {}, { text: html });
  await journey.reset();
  await journey.signIn('terms');
  await journey.page.getByRole('button', { name: /accept/i }).waitFor();
};

/**
 * The cell is inserted as raw HTML, so a test can put elements into the table.
 */
const table = (cell: string) => `<table><tr><td>Name</td><td>${cell}</td></tr></table>`;

const untilFrameHeight = (min: number, max: number) =>
  journey.page.waitForFunction(
    ({ from, to }) => {
      // A missing frame counts as -1, which is below every minimum used here, so the wait goes on
      // until a frame exists.
      const height = document.querySelector('iframe')?.clientHeight ?? -1;
      return height >= from && height <= to;
    },
    { from: min, to: max },
  );

/**
 * Tries a dialog, a navigation of the top window and a download, then writes the outcome into its
 * own body, where the test can read it. A blocked prompt() returns null, and a blocked navigation
 * throws, which sets isTopBlocked.
 */
const ATTACK = `<body><a download href="data:text/plain,x">file</a><script>
  const report = { prompt: prompt('Password'), origin };
  try { top.location = 'https://attacker.example/top'; } catch { report.isTopBlocked = true; }
  document.querySelector('a').click();
  document.body.append(JSON.stringify(report));
</script>`;

test('an embedded page cannot replace the app, open a dialog or download, also in full screen', async () => {
  const { page, url } = journey;
  const escapes: string[] = [];
  page.on('download', () => escapes.push('download'));
  page.on('dialog', dialog => {
    // With a listener in place Playwright no longer closes dialogs by itself, so an open one would
    // block the page and hang the test.
    escapes.push('dialog');
    void dialog.dismiss();
  });
  await page.route('**/attack', route => route.fulfill({ contentType: 'text/html', body: ATTACK }));
  // JSON.stringify keeps the order in which keys were added, so this object lists them in the same
  // order as the page's report.
  const seeReport = (frame: string, origin: string) =>
    page
      .frameLocator(frame)
      .getByText(JSON.stringify({ prompt: null, origin, isTopBlocked: true }))
      .waitFor();

  await show(`<iframe title="Other" src="https://attacker.example/attack"></iframe>
    <iframe title="Own" src="${url}/attack"></iframe>`);
  await seeReport('[title=Other]', 'https://attacker.example');
  // Even a page from the app's own address reports the origin "null", which means that it runs in
  // an opaque origin and cannot read the app's storage.
  await seeReport('[title=Own]', 'null');

  await page.getByRole('button', { name: 'See more' }).first().click();
  await seeReport('[title=Iframe]', 'https://attacker.example');
  assert.deepEqual(escapes, []);
});

const FILM = `<body><script>
  navigator.mediaDevices.getUserMedia({ audio: true, video: true })
    .then(() => 'filming', error => error.name)
    .then(result => document.body.append(result));
</script>`;

test("Android's framing page denies the camera, also to the company's own pages", async () => {
  const { page } = await journey.openDevice();
  const frontUrl = 'https://campus.example/?framed=';
  await page.route('**/*', route => {
    const framed = new URL(route.request().url()).searchParams.get('framed');
    return route.fulfill({ contentType: 'text/html', body: framed ? getFramingPage(framed) : FILM });
  });
  for (const url of ['https://campus.example/film', 'https://attacker.example/film']) {
    await page.goto(url);
    // Opened directly, the page can film. This shows that the refusal inside the frame is due to
    // the framing.
    await page.getByText('filming').waitFor();
    await page.goto(`${frontUrl}${url}`);
    await page.frameLocator('iframe').getByText('NotAllowedError').waitFor();
  }
});

test('a table whose height depends on its frame stops growing', async () => {
  // The cell is 110% as high as its frame, so fitting the frame to it again and again would never
  // end: 100 pixels would become 110, then 121.
  await show(table('<div style="height: 110vh"></div>'));
  await untilFrameHeight(1, Infinity);
  const heightAfterFrames = async () => {
    for (let count = 0; count < 30; count += 1)
      await journey.page.evaluate('new Promise(requestAnimationFrame)');
    return (await journey.page.locator('iframe').boundingBox())?.height ?? Infinity;
  };
  // The first 30 animation frames give any growth time to show, and the height counts after 30
  // more. A missing frame gives Infinity and fails the check.
  await heightAfterFrames();
  assert.ok((await heightAfterFrames()) < 500);
});

test('a very tall table scrolls inside a bounded frame', async () => {
  const { page } = journey;
  await show(table('<div style="height: 50000px"></div>'));
  // The content is 50,000 pixels high, but the frame has to stop at exactly 10,000.
  await untilFrameHeight(10_000, 10_000);
  await page.mouse.move(200, 400);
  const frame = await (await page.locator('iframe').elementHandle())?.contentFrame();
  assert.ok(frame);
  // A single turn of the wheel may come before the frame can scroll, so it is repeated, at most
  // 100 times, until the frame has moved.
  for (let turn = 0; turn < 100 && (await frame.evaluate('scrollY')) === 0; turn += 1)
    await page.mouse.wheel(0, 1);
  assert.notEqual(await frame.evaluate('scrollY'), 0);
});

test('named elements in a cell do not disable the height script', async () => {
  // An image with a name becomes a property of its document, so name="body" hides document.body. A
  // height script that used these members directly would break.
  const images = ['body', 'createElement', 'addEventListener', 'querySelector'].map(
    name => `<img name="${name}">`,
  );
  await show(table(`${images.join('')}<div style="height: 600px"></div>`));
  await untilFrameHeight(600, 700);
});

test('a picture that failed loads once the connection returns, and takes its own shape', async () => {
  const { page } = journey;
  const address = 'https://pictures.example/backpack.jpg';
  await page.route(address, route => route.abort());
  await show(`<img alt="Backpack" src="${address}">`);
  await page.getByText('Backpack').waitFor();

  await goOffline(page);
  await page.getByText('No Internet connection').waitFor();
  // Playwright asks the route added last first, so this one replaces the failing one.
  await page.route(address, route =>
    route.fulfill({ path: 'sandbox/storage/pictures/packing-a-backpack.jpg' }),
  );
  await goOnline(page);
  await page.waitForFunction(() => {
    const picture = document.querySelector('img[alt="Backpack"]');
    // An empty picture of 0 by 0 gives NaN, which fails the comparison. At 320 by 180 the ratio is
    // 1.78, the same as 800 by 450.
    return picture && Math.abs(picture.clientWidth / picture.clientHeight - 800 / 450) < 0.02;
  });
});
