/*
 * Follows a learner through classroom sessions: registering, signing the attendance sheet, moving
 * between modules and opening a push notification. The tests share one journey that is reset
 * before each of them. Signatures are drawn with real mouse and touch input, and the pictures that
 * reach the sandbox are decoded in the page and measured, so an empty or filled image would be
 * noticed.
 */
import assert from 'node:assert/strict';
import { readFile } from 'node:fs/promises';
import { after, before, beforeEach, test } from 'node:test';

import { endDoubleTap, type Journey, startJourney } from '../support/journey';
import { locatorsOf } from '../support/locators';
import { NOTIFICATIONS } from '../support/notifications';

let journey: Journey;

before(async () => {
  journey = await startJourney();
});
beforeEach(() => journey.reset());
after(() => journey.stop());

/**
 * Takes the page through a function, because the journey does not exist yet when this line runs.
 */
const { button } = locatorsOf(() => journey.page);

/**
 * Takes the last pad, since the sheet for the other half day can still be in the page during a
 * change of screens.
 */
const pad = () => journey.page.getByRole('img', { name: 'Sign directly in the box' }).last();

const drawWithMouse = async () => {
  const { mouse } = journey.page;
  // Puts the pointer over the pad first, so that the press starts inside it.
  await pad().hover();
  await mouse.down();
  // Five steps send five move events, so the pad gets a line of points and not a single jump.
  await mouse.move(120, 380, { steps: 5 });
  await mouse.move(260, 340, { steps: 5 });
  await mouse.up();
};

const drawWithFinger = async () => {
  await pad().hover();
  const tools = await journey.page.context().newCDPSession(journey.page);
  await tools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 100, y: 300 }] });
  // The finger goes down as far as it goes sideways, from (100, 300) over (140, 340) to (260,
  // 460). The pad has to draw this instead of letting the page scroll.
  for (const y of [340, 380, 420, 460]) {
    await tools.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x: y - 200, y }] });
  }
  await tools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
};

/** How many pixels of a posted signature are opaque, and what share of it is transparent. */
const measureInk = (body: unknown) =>
  journey.page.evaluate(
    async ({ data }) => {
      const image = new Image();
      image.src = data.signature;
      await image.decode();
      const context = new OffscreenCanvas(image.width, image.height).getContext('2d');
      context?.drawImage(image, 0, 0);
      const pixels = context?.getImageData(0, 0, image.width, image.height).data ?? [];
      // The data holds four bytes for each pixel, red, green, blue and alpha, so the alphas are at
      // 3, 7, 11 and so on. Faint pixels with an alpha from 1 to 128 count neither as inked nor as
      // transparent.
      const alphas = [...pixels].filter((_, index) => index % 4 === 3);
      return {
        inked: alphas.filter(alpha => alpha > 128).length,
        transparent: alphas.filter(alpha => alpha === 0).length / alphas.length,
      };
    },
    body as { data: { signature: string } },
  );

test('a learner registers for a session and finds it among their upcoming ones', async () => {
  const { page } = journey;
  await journey.signIn('learner', '/Sessions?trainingId=103&moduleId=1032&title=Wall');
  await button('Register').first().waitFor();
  await endDoubleTap(page);
  await button('Register').first().click();
  await button('Unregister').waitFor();
  await button('Description').click();
  await page.getByRole('dialog').getByText('We meet at the front desk').waitFor();

  await page.goto('/UpcomingSessions');
  await button(/A day at the climbing wall/).click();
  await page.getByText('6/8').waitFor();

  // The wait for the download starts before the click, or a quick download could be missed.
  const [download] = await Promise.all([page.waitForEvent('download'), button(/^Save: (From )?\d/).click()]);
  const ics = await readFile(await download.path(), 'utf8');
  // The date is left open, but the session has to run from 10:00 to 16:00 in UTC, with the line
  // ends that the calendar format asks for.
  assert.match(ics, /DTSTART:\d{8}T100000Z\r\nDTEND:\d{8}T160000Z\r\nSUMMARY:A day at the climbing wall/);
});

test('a learner cannot leave the attendance sheet before signing both half days', async () => {
  const { page, sandbox } = journey;
  await journey.signIn('learner', '/UpcomingSessions');
  await button(/CPR and the defibrillator/).click();
  await page.getByText('(Morning)').waitFor();
  assert.equal(await button('Confirm').isDisabled(), true);

  await drawWithMouse();
  await button('Remove').click();
  // An erased drawing has to count as no signature, so the button is locked again.
  assert.equal(await button('Confirm').isDisabled(), true);
  await drawWithMouse();
  // Several presses in a row, because a sheet that blocks only the first would still let the
  // learner out.
  for (let presses = 0; presses < 4; presses += 1) {
    await page.goBack();
    await page.waitForURL(/SessionDetail/);
  }
  // Confirming without drawing again shows that the signature survived the attempts to go back.
  await button('Confirm').click();

  await page.getByText('(Afternoon)').waitFor();
  // While the morning's sheet is still in the page, the next press could land on its button.
  await page.getByText('(Morning)').waitFor({ state: 'detached' });
  await drawWithFinger();
  await button('Confirm').click();
  await page.getByText('Classroom B').waitFor();

  const posts = sandbox.control.requests('/sessionsignatures');
  assert.deepEqual(
    posts.map(({ status }) => status),
    [200, 200],
  );
  for (const { body } of posts) {
    const { inked, transparent } = await measureInk(body);
    // An empty picture fails the first condition, and one with a filled background fails the
    // second.
    assert.ok(inked > 300 && transparent > 0.9, `${inked} inked pixels, ${transparent} transparent`);
  }
  // With both half days signed, going back has to work again.
  await page.goBack();
  await page.waitForURL(/UpcomingSessions/);
});

test('a learner moves through the classroom modules of a training to its end', async () => {
  const { page } = journey;
  await journey.signIn('learner', '/Training?trainingId=103&title=Rope');
  await page.getByRole('tab').nth(1).click();
  await page
    .getByRole('button', { name: /Show classroom sessions/ })
    .first()
    .click();
  // The exact match keeps longer texts that contain the word from ending the wait.
  await page.getByText('Registered', { exact: true }).waitFor();
  // This is the first classroom module, so there is none to go back to.
  assert.equal(await button('Previous').isDisabled(), true);

  await endDoubleTap(page);
  await button('Next').click();
  await page.getByText('8/8').waitFor();
  // The previous module's state has to disappear, or its screen could be taken for the new one.
  await page.getByText('Registered', { exact: true }).waitFor({ state: 'detached' });
  await endDoubleTap(page);
  await button('Next').click();
  await page.getByText('No classroom session').waitFor();
  await endDoubleTap(page);
  await button('Finish').click();
  await page.waitForURL(/TrainingEnd/);
});

test('moving on to a module that awaits a signature opens the sheet, which a lost session still leaves', async () => {
  const { page, sandbox } = journey;
  await journey.signIn('learner', '/Sessions?trainingId=105&moduleId=1051&title=First');
  await button('Next').waitFor();
  await endDoubleTap(page);
  await button('Next').click();
  await page.getByText('(Morning)').waitFor();
  // The address must not carry the salt, and the reload below shows that the sheet can be signed
  // when opened from the address alone.
  assert.doesNotMatch(page.url(), /salt/);
  await page.reload();
  await drawWithMouse();

  // Revoked only after the drawing, so that confirming is the request that gets refused. The sheet
  // that otherwise holds the learner has to give way to the login.
  sandbox.control.revokeTokens();
  await button('Confirm').click();
  await page.waitForURL(/Login/);
});

test('a push notification opens its screen from the attendance sheet', async () => {
  const { page, sandbox } = journey;
  // Has to be added before the sign-in, because an init script runs only in pages loaded after it.
  await page.addInitScript({ content: NOTIFICATIONS });
  // The waits start before the sign-in that triggers these requests. A push sent before both are
  // answered could find no registered device.
  const registered = [/saveDeviceToken/, /push/].map(address => page.waitForResponse(address));
  await journey.signIn('learner', '/SessionDetail?sessionId=10521');
  await Promise.all([...registered, pad().waitFor()]);

  const data = { type: 'notifyUsersSubscribedToPath', pathId: '62', itemTitle: 'Climbing specialist' };
  sandbox.control.sendPush({ username: 'learner', title: 'A new path', body: 'Have a look', data });
  await page.waitForFunction('window.shownNotifications.length > 0');
  // A test cannot click a notification of the system, so the handler that the app attached is
  // called directly.
  await page.evaluate('window.shownNotifications[0].onclick()');
  await page.getByRole('heading', { name: 'Climbing specialist' }).waitFor();
});
