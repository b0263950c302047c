import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';

import type { Page } from 'playwright-core';

import { totalSecondsOf } from '../../sandbox/features/scorm/model';
import { Reply } from '../../sandbox/http/reply';
import { type Journey, startJourney, until, untilStored } from '../support/journey';
import { button } from '../support/locators';
import { download, goOffline, goOnline, readStorage } from '../support/offline';
import { nextCard, showSendButton, startAnswering, stepRoute } from '../support/questions';

const DOWNLOADS = {
  101: [
    'The five-point fit',
    'The boot fitting guide',
    'Lacing away heel lift',
    'Check your fitting knowledge',
  ],
  104: ['The big tent quiz', 'Questions from the shop floor', 'Which tents do your customers ask for?'],
  119: ['Store plan', 'Team briefing', 'Till walkthrough', 'Looking up stock in another store'],
  110: ['Passwords and phishing'],
};

const VIDEOS = { 10102: 'video', 11910: 'webcast', 11912: 'screencast', 11913: 'screencast_omatic' };
const [TEXT, PDF, IMAGE, QUIZ, SCORM] = [10104, 10103, 11903, 10105, 11001];

let journey: Journey;
let page: Page;
before(async () => {
  journey = await startJourney();
  page = journey.page;
});
after(() => journey.stop());

const stepsTab = (trainingId: number | string) => `/Training?trainingId=${trainingId}&trainingProgress=1`;
const course = () => page.frameLocator('iframe').frameLocator('iframe');

const storedQueue = async (): Promise<{ type: string; payload: { stepId: number } }[]> => {
  const [, slice = '{}'] =
    (await readStorage(page, 'values')).find(([key]) => key.endsWith('offlineQueue')) ?? [];
  return JSON.parse(String(slice)).queue ?? [];
};

const untilQueued = (wanted: string, stepId: number) =>
  until(page, async () =>
    (await storedQueue()).some(({ type, payload }) => type === wanted && Number(payload.stepId) === stepId),
  );

/** Restarts the app at a step. */
const startAt = async (stepId: number | string, stepType: string) => {
  await page.goto(stepRoute(Number(stepId), stepType));
  await untilQueued('SEND_STEP_DATA', Number(stepId));
};

async function downloadEverything() {
  await journey.signIn();
  let count = 0;
  for (const [trainingId, titles] of Object.entries(DOWNLOADS)) {
    await page.goto(stepsTab(trainingId));
    for (const title of titles) await download(page, title);
    count += titles.length;
    await until(page, async () => {
      const values = await readStorage(page, 'values');
      return values.filter(([, value]) => String(value).includes('"terminated"')).length === count;
    });
  }
}

async function readAndWatch() {
  await startAt(TEXT, 'text');
  await page.getByText('A heel that lifts').waitFor();
  await untilQueued('UPDATE_SESSION_TIME', TEXT);
  await startAt(PDF, 'document');
  await page.locator('canvas').first().waitFor();
  await startAt(IMAGE, 'document');
  await page.waitForFunction(() =>
    [...document.images].some(image => image.src.startsWith('blob:') && image.naturalWidth > 500),
  );
  for (const [stepId, stepType] of Object.entries(VIDEOS)) {
    await startAt(stepId, stepType);
    await page.waitForFunction(() => (document.querySelector('video')?.duration ?? 0) > 20);
  }
}

async function answerQuiz() {
  await startAt(QUIZ, 'quiz');
  const first = await startAnswering(page);
  await first.getByRole('img', { name: 'Leather boots' }).waitFor();
  await page.waitForFunction(
    () => document.querySelector<HTMLImageElement>('[aria-label="Leather boots"] img')?.naturalWidth,
  );
  await first.getByRole('radio', { name: 'In the afternoon' }).click();
  await (await nextCard(page, 2)).getByRole('radio', { name: 'WRONG' }).click();
  const card = await nextCard(page, 3);
  for (const word of ['heel', 'toes']) await button(card, word).click();
  await (await showSendButton(page)).click();
  await page.getByText('Pending submission').waitFor();
  await untilQueued('VALIDATE_QUESTIONS', QUIZ);
}

async function playPackageInTwoSittings() {
  await startAt(SCORM, 'scorm');
  for (const name of ['Continue', 'Continue', 'Continue', 'otter lantern']) {
    await course().getByRole('button', { name }).click();
  }
  await untilStored(page, 'strongest-password');
  await page.reload();
  await course().getByText('Welcome back, Maya Lindqvist').waitFor();
  await course().getByRole('button', { name: 'Report it' }).click();
  await button(page, 'Back').click();
  await page.locator('iframe').waitFor({ state: 'detached' });
  await untilStored(page, 'cmi.core.total_time');
}

test('everything that a learner does offline, across restarts, reaches the server once', async () => {
  const { control } = journey.sandbox;
  await downloadEverything();
  await goOffline(page);
  await readAndWatch();
  await answerQuiz();
  await playPackageInTwoSittings();
  await page.goto(stepsTab(101));
  await page.getByText('Check your fitting knowledge').waitFor();
  const queue = await storedQueue();
  const queued = (wanted: string) => queue.filter(({ type }) => type === wanted).length;

  control.expireTokens();
  const outage = new Reply('{}', 'application/json', 503);
  for (const path of ['/step_quiz/validateQuiz', '/scormitems/sync'])
    control.disturb({ path, reply: outage });
  await goOnline(page);
  await until(page, async () => (await storedQueue()).length === 0, 60_000);

  const statuses = (path: string) => control.requests(path).map(({ status }) => status);
  const accepted = (path: string) => statuses(path).filter(status => status === 200).length;
  for (const stepId of [TEXT, PDF, IMAGE, ...Object.keys(VIDEOS)]) {
    assert.equal(accepted(`/userstepstates/UniqueUSS/${stepId}`), 1, `The state of step ${stepId}`);
  }
  assert.equal(accepted('/stepdatas/updateSessionTime'), queued('UPDATE_SESSION_TIME'));
  assert.equal(accepted('/stepdatas/addStepData'), queued('SEND_STEP_DATA'));
  assert.deepEqual(statuses('/step_quiz/validateQuiz'), [503, 200]);
  assert.deepEqual(statuses('/scormitems/sync'), [503, 200]);
  assert.equal(accepted('/oauth/token'), 1);

  const values = control.scormValues('learner', SCORM);
  assert.equal(values['cmi.core.lesson_status'], 'passed');
  assert.deepEqual(
    [values['cmi.interactions.0.id'], values['cmi.interactions.1.id']],
    ['strongest-password', 'urgent-link'],
  );
  assert.ok(totalSecondsOf(values) > 0);
  await page.getByText('Score 100%').waitFor();
});
