/*
 * Plays SCORM packages in the app's player, online and offline, and checks which values reach the
 * sandbox's server. Before each test the learner is signed in on the steps of one training, and
 * afterwards the connection is restored. Most tests download or open a step, press through the
 * course inside its nested frames, leave, and then compare the server's values. Two tests instead
 * run the scripts meant for web views on a device page of their own, and the last ones check that
 * a failed download leaves nothing behind.
 */
import assert from 'node:assert/strict';
import { randomBytes } from 'node:crypto';
import { after, afterEach, before, beforeEach, test } from 'node:test';

import { strToU8, type Zippable, zipSync } from 'fflate';

import { totalSecondsOf } from '../../sandbox/features/scorm/model';
import { getUnloadScript } from '../../src/modules/scorm/components/unloadScript';
import { PAUSE_WHILE_HIDDEN } from '../../src/platform/webView/pageScripts';
import { DIRECTORY, type Journey, startJourney, until, untilStored } from '../support/journey';
import { download, goOffline, goOnline, openStep, readStorage } from '../support/offline';

const TRAINING = '/Training?trainingId=110';
/**
 * This course reports under the names of SCORM 1.2, such as cmi.core.lesson_status. The one below
 * uses those of SCORM 2004, such as cmi.success_status, so together they cover both versions.
 */
const PASSWORDS = { id: 11001, title: 'Passwords and phishing' };
const TILL = { id: 11002, title: 'Customer data at the till' };

let journey: Journey;
before(async () => {
  journey = await startJourney();
});
after(() => journey.stop());
beforeEach(async () => {
  await journey.reset();
  await journey.signIn('learner', TRAINING);
  await showSteps();
});

// A test that fails while offline would otherwise leave the next one without a connection.
afterEach(() => goOnline(journey.page));

const showSteps = () => journey.page.getByRole('tab', { name: /steps/i }).click();
const open = (title: string) => openStep(journey.page, title);
/**
 * The course runs two frames deep: the outer frame carries the step's title, and the course is in
 * a frame inside it.
 */
const course = (title: string) =>
  journey.page.frameLocator(`iframe[title="${title}"]`).frameLocator('iframe');
/**
 * Gives the sandbox's own values for the learner, not a copy: one test writes into them to imitate
 * progress made elsewhere.
 */
const valuesOf = (stepId: number) => journey.sandbox.control.scormValues('learner', stepId);

/**
 * Clicks one after the other, and each click waits for its button. The names therefore have to
 * follow the course's screens in order.
 */
const press = async (title: string, ...names: string[]) => {
  for (const name of names) await course(title).getByRole('button', { name }).click();
};

const leave = async () => {
  const { page } = journey;
  // The message can be gone soon after the click, so the wait for it starts together with the
  // click.
  await Promise.all([
    page.getByText('Saving your progress').waitFor(),
    page.getByRole('button', { name: 'Back' }).last().click(),
  ]);
  // The player closes only after saving. Going on earlier could cut off the last values.
  await page.locator('iframe').waitFor({ state: 'detached' });
};

/**
 * Puts the files in place as the package of the passwords course, with href as its start page. The
 * lowest compression level keeps the zipping of large files quick.
 */
const upload = (files: Zippable, href = 'index.html') =>
  journey.sandbox.control.uploadPackage(PASSWORDS.id, Buffer.from(zipSync(files, { level: 1 })), href);

/**
 * Lists the addresses of the stored files that belong to packages, so that a test can tell whether
 * anything was left behind.
 */
const storedFiles = async () =>
  (await readStorage(journey.page, 'files')).map(([uri]) => uri).filter(uri => uri.includes('/scorm/'));

test('plays a package online: its values reach the topic, and its result the server', async () => {
  const { page, sandbox } = journey;
  await open(TILL.title);
  await press(
    TILL.title,
    'Continue',
    'Continue',
    'Continue',
    'Nothing about the customer',
    'In the shredder',
  );
  await course(TILL.title).getByText('You passed with 100%').waitFor();
  await leave();

  await page.getByText('Score 100%').waitFor();
  // The time is sent when the course is left, so it can arrive a little after the player has
  // closed.
  await until(page, () => totalSecondsOf(valuesOf(TILL.id)) > 0);
  assert.equal(valuesOf(TILL.id)['cmi.interactions.1.result'], 'correct');
  assert.equal(sandbox.control.requests('/identity').length, 2);
  assert.ok(sandbox.control.requests('/topics').every(({ refusal }) => !refusal));
});

test('closes the online player when five reports have failed', async () => {
  const { page, sandbox } = journey;
  // 99 is far more than this test needs, so no report gets through.
  sandbox.control.disturb({ path: '/scormitems/putUserScormState', drop: true, times: 99 });
  await open(TILL.title);
  await press(TILL.title, 'Continue');
  const platformPage = page.frames().find(frame => frame.url().includes('/Mobile/scorm/'));
  // Posts from the platform's own page, in addition to what the course sends itself, so that the
  // failures reach five without playing any further.
  const report = `post('ui', { userstepstateId: launch.userstepstateId, data: {} });`;
  await Promise.all([
    page.getByText('No Internet connection').waitFor(),
    platformPage?.evaluate(report.repeat(4)),
  ]);
  await page.locator('iframe').waitFor({ state: 'detached' });
});

test('plays both versions offline, one after the other, and resumes after being killed', async () => {
  const { page, sandbox } = journey;
  await download(page, PASSWORDS.title);
  await download(page, TILL.title);
  // The data is written in the background, so the test waits until it is stored before it cuts the
  // connection.
  await untilStored(page, '70011002');
  await goOffline(page);
  // A real browser cannot fetch the run-time's chunk now.
  await page.context().route('**/script-*.js', route => route.abort());
  // Starts the app again without a connection, so the steps, the download's state and the fonts
  // have to come from the device.
  await page.reload();
  await showSteps();
  await page.getByRole('button', { name: `Download: ${TILL.title} (Completed)` }).waitFor();
  assert.ok(await page.evaluate(`[...document.fonts].some(({ family }) => family.endsWith('-font-bold'))`));

  await open(PASSWORDS.title);
  await press(PASSWORDS.title, 'Continue', 'Continue', 'Continue', 'otter lantern', 'Sign in through');
  await course(PASSWORDS.title).getByText('You failed with 50%').waitFor();
  // Goes straight from one course to the next, without the way back through the training.
  await page.getByRole('button', { name: 'Next' }).click();
  await press(TILL.title, 'Continue', 'Continue', 'Continue', 'Nothing about the customer');
  // The reload below plays the part of a killed app. What the course has saved has to be in the
  // device's storage by then, since the resumed course starts from it.
  await untilStored(page, 'cash-sale');

  await page.reload();
  await course(TILL.title).getByText('Welcome back').waitFor();
  await press(TILL.title, 'In the shredder');
  await leave();
  // Two courses have been played by now, but nothing may count as sent while the device is
  // offline.
  assert.equal(sandbox.control.requests('/scormitems/sync').length, 0);

  await goOnline(page);
  // Waits for a value of each course, because their results are sent separately and either can
  // arrive first.
  await until(page, () => valuesOf(TILL.id)['cmi.success_status'] && valuesOf(PASSWORDS.id)['cmi.core.exit']);
  assert.equal(valuesOf(PASSWORDS.id)['cmi.core.lesson_status'], 'failed');
  assert.equal(valuesOf(TILL.id)['cmi.success_status'], 'passed');
  // This interaction has to be present although the app was restarted in the middle of the course.
  assert.equal(valuesOf(TILL.id)['cmi.interactions.1.id'], 'repair-slip');
  for (const { id } of [PASSWORDS, TILL]) assert.ok(totalSecondsOf(valuesOf(id)) > 0);
  // One request for each course: a repeated one would make it three.
  assert.equal(sandbox.control.requests('/scormitems/sync').length, 2);
});

test('starts offline where the learner left off on the website, and keeps the result', async () => {
  const { page, sandbox } = journey;
  await download(page, PASSWORDS.title);
  await untilStored(page, '70011001');
  // Writes into the server's values as if the learner had passed on the website. The exit
  // "suspend" together with the location and the suspend data lets the course resume instead of
  // starting over.
  Object.assign(valuesOf(PASSWORDS.id), {
    'cmi.core.lesson_status': 'passed',
    'cmi.core.lesson_location': '5',
    'cmi.core.exit': 'suspend',
    'cmi.suspend_data': '[1,0]',
  });
  await page.reload();
  // The reload fetches the new state, which has to be on the device before the connection goes.
  await untilStored(page, 'passed');
  await showSteps();
  await goOffline(page);
  await open(PASSWORDS.title);
  await course(PASSWORDS.title).getByText('You passed with 100%').waitFor();
  await leave();
  await goOnline(page);
  await until(page, () => sandbox.control.requests('/scormitems/sync').length > 0);
  // Leaving the course offline sends its values again, and these must not replace the result from
  // the website.
  assert.equal(valuesOf(PASSWORDS.id)['cmi.core.lesson_status'], 'passed');
});

test('sends offline progress before the online page loads', async () => {
  const { page, sandbox } = journey;
  await download(page, PASSWORDS.title);
  await goOffline(page);
  await open(PASSWORDS.title);
  await press(PASSWORDS.title, 'Continue', 'Continue');
  await leave();

  // The first two attempts to send the progress are lost, so it is still waiting on the device
  // when the course is opened online.
  sandbox.control.disturb({ path: '/scormitems/sync', drop: true, times: 2 });
  await goOnline(page);
  await until(page, () => sandbox.control.requests('/scormitems/sync').length >= 2);
  await open(PASSWORDS.title);
  // This text belongs to the screen reached by two presses of Continue. The online page can only
  // show it if the progress arrived before the page asked for it.
  await course(PASSWORDS.title).getByText('If you clicked').waitFor();
});

test('imports a 50 MB package with nested frames without blocking the page', async () => {
  const { page } = journey;
  // Looks for the API two levels up, because this page is itself in a frame of the package. SCORM
  // 1.2 provides for 4,096 characters of suspend data, but 70,000 have to be accepted. The 2004
  // API has to be absent, since the manifest names version 1.2.
  const lesson = `<script>
    const { API, API_1484_11 } = parent.parent;
    API.LMSInitialize('');
    document.write('Saved: ' + API.LMSSetValue('cmi.suspend_data', 'x'.repeat(70000)) + ', 2004: ' + !!API_1484_11);
  </script>`;
  // The start page links to the accented name in composed form while the archive holds the
  // decomposed one, so the player has to match the two. The film is random and stored
  // uncompressed, which makes the archive really as large as 50 × 2^20 bytes.
  upload({
    'imsmanifest.xml': strToU8('<manifest><schemaversion>1.2</schemaversion></manifest>'),
    'index.html': strToU8('<meta charset="utf-8"><iframe src="première page.html"></iframe>'),
    // Decomposed, as macOS writes it.
    ['première page.html'.normalize('NFD')]: strToU8(lesson),
    'film.mp4': [randomBytes(50 * 2 ** 20), { level: 0 }],
  });
  // Listening starts before the download, or the event could be missed. A worker shows that work
  // is taken off the page's own thread.
  const worker = page.waitForEvent('worker', { timeout: 60_000 });
  await download(page, PASSWORDS.title);
  await worker;
  await goOffline(page);
  await open(PASSWORDS.title);
  await course(PASSWORDS.title).frameLocator('iframe').getByText('Saved: true, 2004: false').waitFor();
});

test('plays a package with careless links and synchronous requests that saves while it asks to stay', async () => {
  const { page } = journey;
  // Collects habits of real packages: a bare percent sign in a file name, which is not valid in an
  // address, a path whose case differs from the archive's, a global that overwrites window.length,
  // and a synchronous request. It saves in three handlers for leaving, one of which also asks the
  // learner to stay.
  const lesson = `<!doctype html><body onunload="top.API.LMSSetValue('cmi.core.session_time', '00:01:00')">
  <script src="100%.js"></script>
  <script>
    // Replaces the window's number of frames.
    var length = 5;
    const request = new XMLHttpRequest();
    request.open('GET', 'DATA/Text.xml', false);
    request.send();
    top.API.LMSInitialize('');
    top.API.LMSSetValue('cmi.suspend_data', 'x'.repeat(5000));
    addEventListener('unload', () => top.API.LMSSetValue('cmi.core.exit', 'suspend'));
    addEventListener('beforeunload', event => {
      top.API.LMSSetValue('cmi.core.lesson_location', 'page 2');
      event.preventDefault();
      event.returnValue = 'Leave?';
    });
    onbeforeunload = () => 'Leave?';
    document.write([greeting, request.responseXML.documentElement.textContent, document.compatMode].join());
  </script>`;
  // The start page is given as Lesson.HTML but stored as lesson.html, so it has to be found
  // regardless of case.
  upload(
    {
      'lesson.html': strToU8(lesson),
      '100%.js': strToU8('var greeting = "Hello"'),
      'data/text.xml': strToU8('<text>learner</text>'),
    },
    'Lesson.HTML',
  );
  await download(page, PASSWORDS.title);
  await goOffline(page);
  // Forbids unload handlers, as newer versions of Chrome do.
  await page
    .context()
    .route('**/Training?*', route =>
      route.fulfill({ path: `${DIRECTORY}/index.html`, headers: { 'Permissions-Policy': 'unload=()' } }),
    );
  await untilStored(page, '70011001');
  // Only a new load of the page receives the header that forbids unload handlers.
  await page.reload();
  await showSteps();
  await open(PASSWORDS.title);
  // The package stays if the browser asks, which needs a click in the page.
  page.once('dialog', dialog => dialog.dismiss());
  // The three parts show that the script with the percent sign ran, that the XML was found and
  // parsed, and that the doctype put the page in standards mode.
  await course(PASSWORDS.title).getByText('Hello,learner,CSS1Compat').click();
  await leave();
  await page.waitForURL('**/Training?*');
  await goOnline(page);
  await until(page, () => valuesOf(PASSWORDS.id)['cmi.suspend_data']);
  // Saved by an unload handler, which the header keeps the browser from running, so the player has
  // to run it.
  assert.equal(valuesOf(PASSWORDS.id)['cmi.core.exit'], 'suspend');
  assert.equal(valuesOf(PASSWORDS.id)['cmi.core.lesson_location'], 'page 2');
  // The onunload attribute reports a session of 00:01:00, which makes 60 seconds.
  assert.equal(totalSecondsOf(valuesOf(PASSWORDS.id)), 60);
});

test('runs the leaving handlers that the web views ignore, without their dialogs', async () => {
  const { page } = await journey.openDevice();
  const dialogs: string[] = [];
  // push() returns the new length, which is never 0 here, so the dialog is also dismissed.
  page.on('dialog', dialog => dialogs.push(dialog.message()) && dialog.dismiss());
  const pages: Record<string, string> = {
    '/': `<script>
      saved = [];
      addEventListener('beforeunload', () => saved.push('platform'));
    </script><iframe src="/package"></iframe><iframe src="https://other.example"></iframe>`,
    '/package': '<iframe src="/lesson"></iframe>',
    '/lesson': `<body onunload="top.saved.push(event.type, confirm('Unload?'))"><script>
      addEventListener('beforeunload', () => top.saved.push('beforeunload', confirm('Leave?') || 'silent'));
    </script>`,
  };
  await page.route('**/*', route =>
    route.fulfill({
      contentType: 'text/html',
      headers: { 'Permissions-Policy': 'unload=()' },
      body: pages[new URL(route.request().url()).pathname],
    }),
  );
  // Compares both lists as joined text, so the order counts and false has to appear as "false".
  const untilSaved = (...expected: unknown[]) =>
    until(page, async () => String(await page.evaluate('saved')) === String(expected));

  await page.goto('https://learn.example');
  // This browser would fire the event itself if the frames were blanked.
  await page.evaluate(getUnloadScript(true));
  // "silent" means that confirm() returned something falsy without showing a dialog. "platform" is
  // absent, because the handler of the top page itself must not run.
  await untilSaved('beforeunload', 'silent');

  await page.goto('https://learn.example/?android');
  // This attr() ignores its arguments and blanks the first frame, which makes the package's pages
  // go away.
  await page.evaluate(`$ = () => ({ attr: () => document.querySelector('iframe').src = '' })`);
  await page.evaluate(getUnloadScript(false));
  // The onunload handler has now run as well. It sees an event of type pagehide, since the header
  // forbids unload events, and its confirm() gives false.
  await untilSaved('beforeunload', 'silent', 'pagehide', false);
  assert.deepEqual(dialogs, []);
});

test("Android's script pauses a course while the learner is away", async () => {
  const { page } = await journey.openDevice();
  const sound = '<audio muted loop src="/sound.mp3"></audio>';
  // Four sounds in all: two in the page, one in a frame of the same origin and one in a frame of
  // another origin. The lists below follow this order.
  const pages: Record<string, string> = {
    'https://learn.example/': `${sound}${sound}<iframe src="/lesson"></iframe><iframe src="https://other.example"></iframe>`,
    'https://learn.example/lesson': sound,
    'https://other.example/': sound,
  };
  // Pages are found by their full address, and any other request, such as the one for the sound,
  // gets the audio file.
  await page.route('**/*', route => {
    const body = pages[route.request().url()];
    return route.fulfill(
      body
        ? { contentType: 'text/html', body }
        : { path: 'sandbox/storage/videos/listening-to-customers.mp3' },
    );
  });
  const untilPaused = (...expected: boolean[]) =>
    until(page, async () => {
      const read = `[...document.querySelectorAll('audio')].map(({ paused }) => paused)`;
      const states = await Promise.all(page.frames().map(frame => frame.evaluate<boolean[]>(read)));
      return String(states.flat()) === String(expected);
    });
  // Shadows document.hidden with a fixed value and fires the event by hand. The property has to be
  // configurable, or the second call could not define it again.
  const setHidden = (isHidden: boolean) =>
    page.evaluate(`Object.defineProperty(document, 'hidden', { configurable: true, value: ${isHidden} });
      document.dispatchEvent(new Event('visibilitychange'));`);

  await page.goto('https://learn.example');
  const play = `document.querySelectorAll('audio').forEach(sound => sound.play())`;
  for (const frame of page.frames()) await frame.evaluate(play);
  await untilPaused(false, false, false, false);
  // A web view can report several times that a page has loaded.
  await page.evaluate(PAUSE_WHILE_HIDDEN.repeat(2));
  await page.evaluate(`document.addEventListener('visibilitychange', () => {
    if (document.hidden) document.querySelector('audio').pause();
  });`);
  await setHidden(true);
  // The fourth sound plays on, because a script in the page cannot reach into a frame of another
  // origin.
  await untilPaused(true, true, true, false);
  await setHidden(false);
  // The course itself paused the first sound.
  await untilPaused(true, false, false, false);
});

const page = strToU8('<p>Lesson</p>');
/**
 * The table is built while the module loads, before a journey exists. Each fault is therefore a
 * function that the test calls later. The entry a/../../index.js goes down one folder and up two,
 * which ends above the package's own folder.
 */
const failures: Record<string, () => unknown> = {
  'an entry that climbs out': () => upload({ 'index.html': page, 'a/../../index.js': page }),
  'an absolute entry': () => upload({ 'index.html': page, '/documents/scorm/index.js': page }),
  'a broken archive': () =>
    journey.sandbox.control.uploadPackage(PASSWORDS.id, randomBytes(999), 'index.html'),
  'a lost connection': () =>
    journey.sandbox.control.disturb({ path: '/storage/scorm', drop: true, times: 9 }),
};

for (const [fault, prepare] of Object.entries(failures)) {
  test(`fails the download for ${fault}, and leaves no files`, async () => {
    // Runs after the reset before each test, so the fault is still in place when the download
    // starts.
    prepare();
    await Promise.all([
      download(journey.page, PASSWORDS.title),
      journey.page.getByText('Something went wrong').waitFor(),
    ]);
    // The archives with a bad entry also hold a good index.html, and even that one must not stay
    // on the device.
    assert.deepEqual(await storedFiles(), []);
  });
}
