import assert from 'node:assert/strict';
import { test } from 'node:test';

import type { Locator, Page } from 'playwright-core';

import { Reply } from '../../sandbox/http/reply';
import { endDoubleTap, type Journey, startJourney } from '../support/journey';
import { button } from '../support/locators';
import { nextCard, showSendButton, shownCard, startAnswering, stepRoute, swipe } from '../support/questions';

const RECORD = 'Record video (5 min. max)';
const CAMERA = ['--use-fake-ui-for-media-stream', '--use-fake-device-for-media-stream'];

const takeExam = async (args: string[], run: (journey: Journey) => Promise<void>) => {
  const journey = await startJourney({ args });
  try {
    await journey.page.clock.install();
    await journey.signIn('learner', stepRoute(11303, 'exam'));
    await run(journey);
  } finally {
    await journey.stop();
  }
};

/** Waits until the camera has delivered that many more seconds. */
const untilRecorded = async (page: Page, seconds: number) => {
  await button(page, 'Finish').waitFor();
  const start = await page.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime);
  await page.waitForFunction(
    end => (document.querySelector('video')?.currentTime ?? 0) > end,
    start + seconds,
  );
};

const attach = async (card: Locator, name: string) => {
  const chooser = card.page().waitForEvent('filechooser');
  await button(card, 'Upload document').click();
  await (
    await chooser
  ).setFiles({ name, mimeType: 'application/octet-stream', buffer: Buffer.from('Size 42') });
};

test('a learner records an answer up to the time limit, attaches a document and plays the video back', () =>
  takeExam(CAMERA, async ({ page, sandbox }) => {
    const first = await startAnswering(page);
    await button(first, RECORD).click();
    await button(page, 'Video recording').waitFor();
    await endDoubleTap(page);
    await button(page, 'Video recording').click();
    await untilRecorded(page, 2);
    assert.equal(await button(page, 'Change').isDisabled(), true);
    await page.clock.fastForward(300_000);

    await page.getByRole('heading', { name: 'Video preview' }).waitFor();
    await endDoubleTap(page);
    const fail = sandbox.control.hold({
      path: '/mobiles/uploadS3File',
      reply: new Reply('', 'text/plain', 500),
    });
    await button(page, 'Send').click();
    await button(page, 'Back').click();
    await first.locator('[aria-busy="true"]', { hasText: RECORD }).waitFor();
    fail();
    await page.getByText('Something went wrong').waitFor();
    await button(first, RECORD).click();
    await page.getByRole('heading', { name: 'Video preview' }).waitFor();
    await endDoubleTap(page);
    await button(page, 'Send').click();
    await page.getByText(/^exam-answer-1130301-\d+\.(mp4|webm)$/).waitFor();

    const second = await nextCard(page, 2);
    await attach(second, 'fitting-card.pdf');
    await second.getByText('fitting-card.pdf').waitFor();
    await (await showSendButton(page)).click();
    await page.getByText('This exam is pending correction').waitFor();

    await button(page, 'Correction').click();
    await button(await nextCard(page, 2), 'Attached document').waitFor();
    await swipe(page, -1);
    await button(await shownCard(page, 1), 'Video answer').click();
    await page.waitForFunction(() => (document.querySelector('video')?.videoWidth ?? 0) > 0);
  }));

test('a refused camera and a file of the wrong type leave the written answer alone', () =>
  takeExam(['--deny-permission-prompts'], async ({ page, sandbox }) => {
    const card = await startAnswering(page);
    await card.getByRole('textbox').fill('I checked the heel first.');
    await button(card, RECORD).click();
    await page.getByText('Access to the camera has been denied.').waitFor();
    await button(page, 'Back').click();

    await attach(await shownCard(page, 1), 'setup.exe');
    await page.getByText('The file has an invalid extension').waitFor();
    assert.equal(await card.getByRole('textbox').inputValue(), 'I checked the heel first.');
    assert.equal(sandbox.control.requests('/mobiles/upload').length, 0);
  }));
