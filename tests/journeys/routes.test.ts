/*
 * Opens the route of each sample in the samples directory, apart from the native ones, and fails
 * on page errors or accessibility violations. The samples are loaded and sorted while the module
 * loads, because the loop at the end registers a test for each. All the tests share one page, and
 * a new session starts only where the sorted list reaches another session key, so they have to run
 * in order.
 */
import assert from 'node:assert/strict';
import { readdirSync } from 'node:fs';
import { createRequire } from 'node:module';
import { resolve } from 'node:path';
import { after, before, test } from 'node:test';

import { controlApp } from '../routes/browserApp';
import type { RouteSample } from '../routes/types';
import { findViolations } from '../support/axe';
import { type Journey, startJourney } from '../support/journey';

const SAMPLES_DIRECTORY = resolve('tests/routes/samples');
const SIGNED_OUT = '';

/**
 * Loads the modules synchronously, with paths relative to the samples directory. The slash at the
 * end marks it as a directory.
 */
const load = createRequire(`${SAMPLES_DIRECTORY}/`);
const getUser = ({ signedOut, username = 'learner' }: RouteSample) => (signedOut ? SIGNED_OUT : username);

// A feature's samples share a session for each user. Other features' samples change the sandbox's data.
const samples = readdirSync(SAMPLES_DIRECTORY)
  .filter(file => !file.endsWith('.native.ts'))
  .flatMap(file => {
    const loaded: { samples: RouteSample[] } = load(`./${file}`);
    // A signed-in key joins user and file, such as "learner a.ts". Signed out, the key is the same
    // for all files, so those samples share one session.
    return loaded.samples.map(sample => ({
      sample,
      session: `${getUser(sample)} ${sample.signedOut ? '' : file}`,
    }));
  })
  .sort((a, b) => a.session.localeCompare(b.session));

let journey: Journey;
let app: ReturnType<typeof controlApp>;
let currentSession: string | undefined;
const pageErrors: string[] = [];

before(async () => {
  journey = await startJourney();
  const { page } = journey;
  app = controlApp(page);
  page.on('pageerror', error => pageErrors.push(String(error.stack)));
  await page.emulateMedia({ reducedMotion: 'reduce' });
  // Answers outside addresses with an empty page, so no sample depends on the network.
  await page.route('https://example.com/**', route => route.fulfill({ contentType: 'text/html', body: '' }));
});
after(() => journey.stop());

const startSession = async (user: string) => {
  const { page, signIn } = journey;
  if (user === SIGNED_OUT) {
    // Without a user the session ends at the login form, which appears after the first text box
    // has been filled in.
    await page.goto('/');
    await page.getByRole('textbox').fill('tindral');
    await page.keyboard.press('Enter');
    await app.untilText('Login and password');
  } else {
    await journey.reset();
    await signIn(user);
    await page.waitForURL('**/Home');
    // The sign-in also starts a conversation with the coach, which would replace a sample's messages.
    await app.settle();
  }
};

/** A fade can start after the screen seemed at rest. Findings count only if the screen did not change since. */
const findViolationsAtRest = async (): Promise<string[]> => {
  const look = await app.getLook();
  // The look is taken before the search, so that a change during the search is noticed too.
  const violations = await findViolations(journey.page);
  if (violations.length === 0) return violations;
  await app.settle();
  return look === (await app.getLook()) ? violations : findViolations(journey.page);
};

for (const { sample, session } of samples) {
  const name = [sample.route, sample.label].join(' ').trim();

  test(`${name} opens without page errors or accessibility violations`, async () => {
    if (session !== currentSession) await startSession(getUser(sample));
    // Set only after the session has started, so that after a failed start the next sample tries
    // again.
    currentSession = session;
    await app.resetTo(sample.signedOut ? 'Login' : 'Main');
    await sample.prepare?.(app);
    await app.settle();
    await app.open(sample.route, sample.params);
    if (sample.shows) await app.untilText(sample.shows);
    await app.settle();
    await sample.reveal?.(app);
    await app.settle();
    const violations = await findViolationsAtRest();
    // Emptying the list with splice(0) keeps an error from being reported again by the next test.
    assert.deepEqual([...pageErrors.splice(0), ...violations], []);
  });
}
