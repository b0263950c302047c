/*
 * Plays quizzes and a survey in a browser as a learner would, from sign-in to the graded result.
 * The tests share one journey and page, and the journey is reset before each of them. Choices are
 * found by role and name, the card helpers move through the pager, and the requests recorded by
 * the sandbox show what was really sent. The order matters at the end, because the last test
 * leaves a mocked clock in the page.
 */
import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';

import type { Locator, Page } from 'playwright-core';

import { type Journey, startJourney } from '../support/journey';
import { button } from '../support/locators';
import {
  clickAt,
  dismissSwipeHint,
  dragMouse,
  nextCard,
  showSendButton,
  shownCard,
  startAnswering,
  stepRoute,
  untilCentred,
} from '../support/questions';

let journey: Journey;
let page: Page;

before(async () => {
  journey = await startJourney();
  page = journey.page;
});
beforeEach(() => journey.reset());
after(() => journey.stop());

const radio = (scope: Locator, name: string) => scope.getByRole('radio', { name });
/**
 * Reads the record anew at each call, so a test has to wait for a visible result before it counts
 * the requests.
 */
const posts = () => journey.sandbox.control.requests('/step_quiz/validateQuiz');

/**
 * A match takes two clicks, first left and then right. Waiting for the joined button, such as
 * "Flysheet: Keeps the rain off", makes sure that this pair is complete before the next click
 * could be taken as part of it.
 */
const pair = async (card: Locator, left: string, right: string) => {
  await radio(card, left).click();
  await radio(card, right).click();
  await button(card, `${left}: ${right}`).waitFor();
};

test('a learner answers all nine question types, and the server grades them', async () => {
  await journey.signIn('learner', stepRoute(10404, 'quiz'));
  await radio(await startAnswering(page), 'three-season').click();

  let card = await nextCard(page, 2);
  await card.getByRole('checkbox', { name: 'vents' }).click();
  // One box is ticked by a click and the other with the space bar, so both ways of answering are
  // covered.
  await card.getByRole('checkbox', { name: 'away from water' }).press('Space');

  // The only mistake.
  await radio(await nextCard(page, 3), 'RIGHT').click();

  card = await nextCard(page, 4);
  await pair(card, 'Flysheet', 'Keeps the rain off');
  await pair(card, 'Footprint', 'Protects the floor');
  // The test never clicks this pair. Once the other two are made, the last one has to appear by
  // itself.
  await button(card, 'Guy line: Holds it in the wind').waitFor();

  card = await nextCard(page, 5);
  await button(card, 'Information 1').click();
  await page.getByRole('dialog').getByText('flap').waitFor();
  await button(page, 'Close').click();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await card.getByRole('textbox').first().fill('Wind');
  await card.getByRole('textbox').last().fill('45');

  card = await nextCard(page, 6);
  for (const word of ['cotton', 'cotton', 'aluminium', 'nylon', 'mesh', 'cotton'])
    await button(card, word).click();

  card = await nextCard(page, 7);
  const image = card.getByRole('img', { name: 'Find hotspots' });
  // Measured before zooming, because the wait below compares the zoomed image with twice this
  // width.
  const { width } = (await image.boundingBox()) ?? { width: 0 };
  await clickAt(image, 0.5, 0.8);
  // Each button is named after the current zoom, so two presses go from 1× to 1.5× and then to 2×.
  // An image 300 pixels wide has to end at 600.
  await button(card, '1×').click();
  await button(card, '1.5×').click();
  await page.waitForFunction(
    ([element, zoomed]) => Math.round(element?.getBoundingClientRect().width ?? 0) === zoomed,
    [await image.elementHandle(), Math.round(2 * width)] as const,
  );
  // The first spot was clicked at the normal size and this one at double size. The counter reaches
  // 2/2 only when both clicks have been taken.
  await clickAt(image, 0.46, 0.36);
  await card.getByText('2/2').waitFor();

  // The spaces around the sentence must not cost the point, since question 3 is meant to be the
  // only one answered wrongly.
  await (await nextCard(page, 8)).getByRole('textbox').fill(' It is condensation. ');
  await radio(await nextCard(page, 9), 'Dome').click();
  await radio(await nextCard(page, 10), '8/10').click();
  const send = await showSendButton(page);
  await page.getByText('answered 10 questions out of 10').waitFor();
  await send.click();

  await page.getByText('You passed the quiz').waitFor();
  await page.getByText('88%').waitFor();
  await page.getByText('1/3', { exact: true }).waitFor();
  // Compares the number of requests and their statuses at once: a second submission would give
  // [200, 200] and fail.
  assert.deepEqual(
    posts().map(({ status }) => status),
    [200],
  );

  await page.getByRole('button', { name: 'Question 3' }).click();
  card = await shownCard(page, 3);
  await card.getByText('Mould sets in').waitFor();
  await card.getByRole('img', { name: 'WRONG' }).waitFor();

  // Corrections have no controls, so the cards themselves are tab stops.
  await card.getByText('Mould sets in').click();
  // The click above sets the place from which tabbing starts, so one Tab focuses the next card,
  // which has to come into view.
  await page.keyboard.press('Tab');
  await shownCard(page, 4);
});

test('the pager moves one card per swipe, and a required question blocks sending', async () => {
  await journey.signIn('learner', stepRoute(10404, 'quiz'));
  const first = await startAnswering(page);

  // The drag starts on a choice without choosing it, and goes further than one card.
  const { y } = (await radio(first, 'festival').boundingBox()) ?? { y: 0 };
  await dragMouse(page, 340, -20, y + 20);
  await shownCard(page, 2);
  // The pager has snapping turned off by an inline style around a drag. The wheel has to wait
  // until that style is gone, or it would scroll a pager that does not snap yet.
  await page.locator('[style*="scroll-snap-type: none"]').waitFor({ state: 'detached' });
  // Wheel events go to whatever lies under the pointer, so the mouse is first put back over the
  // cards.
  await page.mouse.move(200, y);
  await page.mouse.wheel(250, 0);
  await radio(await shownCard(page, 3), 'WRONG').click();

  // There are ten questions, so the eleventh tab leads to the card with the send button.
  await page.getByRole('tab', { name: '11' }).click();
  await (await untilCentred(button(page, 'Send'))).click();
  await page.getByText('You are almost there').waitFor();
  await button(page, 'Ok').click();
  // Question 1 was swiped past without an answer, so closing the message has to lead back to it.
  await shownCard(page, 1);
  assert.equal(posts().length, 0);

  // Turns the screen to landscape and back. The pager has to stay on the card it showed, although
  // the width of a card changes, and the answer on card 3 has to survive.
  await page.setViewportSize({ width: 844, height: 390 });
  await nextCard(page, 2);
  await page.setViewportSize({ width: 390, height: 844 });
  await shownCard(page, 2);
  assert.equal(await radio(await nextCard(page, 3), 'WRONG').isChecked(), true);
});

test('a tap that closes the swipe hint chooses no answer below it', async () => {
  await journey.signIn('learner', stepRoute(10404, 'quiz'));
  await button(page, "Let's go!").click();
  await page.getByRole('dialog').waitFor();
  // A CSS selector, because a role query skips elements that an open dialog hides from assistive
  // technology.
  const choice = page.locator('[role="radio"]').first();
  const { x, y } = (await choice.boundingBox()) ?? { x: 0, y: 0 };

  // The touch is sent through the browser's own input handling, so the click that the browser
  // derives from a tap is tested too. Calling the element's handlers directly would miss it.
  const browserTools = await page.context().newCDPSession(page);
  await browserTools.send('Input.dispatchTouchEvent', {
    type: 'touchStart',
    touchPoints: [{ x: x + 20, y: y + 20 }],
  });
  await browserTools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  // Moving on to card 2 gives a late click time to arrive before the choice is checked.
  await nextCard(page, 2);
  assert.equal(await choice.isChecked(), false);
});

test('a hotspot image that failed to load can be loaded again', async () => {
  await journey.signIn('learner', stepRoute(10406, 'quiz'));
  await page.route(/tents-for-every-season/, route => route.abort());
  await startAnswering(page);
  for (const number of [2, 3]) await nextCard(page, number);
  const card = await nextCard(page, 4);
  await button(card, 'Retry').waitFor();

  // The image can load from here on, but the card has to wait for the learner's press on its
  // button.
  await page.unrouteAll();
  await button(card, 'Retry').click();
  await card.getByRole('img', { name: 'Find hotspots' }).waitFor();
});

test('answers sent offline wait on the device and are graded after reconnection', async () => {
  await journey.signIn('learner', stepRoute(10403, 'quiz'));
  await button(page, 'Retry').click();
  await dismissSwipeHint(page);
  await radio(await shownCard(page, 1), 'RIGHT').click();
  for (const number of [2, 3, 4]) await nextCard(page, number);
  const send = await showSendButton(page);

  await page.context().setOffline(true);
  // The app has to know that it is offline before the answers are sent, or the press would test a
  // failed request instead.
  await page.getByText('No Internet connection').waitFor();
  await send.click();
  await page.getByText('Pending submission').waitFor();
  // The history must not bring the sent answers back.
  await page.goForward();
  await page.context().setOffline(false);
  // One of the four questions was answered, and correctly, so 25% shows that this answer reached
  // the server.
  await page.getByText('25%').waitFor();
});

test('a learner answers a survey and sees the results of all respondents', async () => {
  await journey.signIn('learner', stepRoute(10408, 'survey'));
  await radio(await startAnswering(page), 'Winter tents').click();
  await radio(await nextCard(page, 2), '10/10').click();
  // Card 3 is left without an answer, which does not keep the survey from being sent.
  await nextCard(page, 3);
  await (await showSendButton(page)).click();

  await button(page, 'See results (87)').click();
  await (await shownCard(page, 1)).getByText('Winter tents (3)').waitFor();
  await (await nextCard(page, 2)).getByText('10 (6)').waitFor();
  await (await nextCard(page, 3)).getByText('No comment').waitFor();
});

// Last, because the mocked clock stays installed.
test('a timed quiz is sent when its time runs out, even with a required question unanswered', async () => {
  // The clock has to be installed before the app loads, so that the app's timers run on it.
  await page.clock.install();
  await journey.signIn('learner', stepRoute(10405, 'quiz'));
  await radio(await startAnswering(page), 'Clear the ground').click();
  await page.getByRole('timer').waitFor();
  // Lets 61 seconds pass on the mocked clock, which fires the timers that fall due without really
  // waiting.
  await page.clock.runFor(61_000);

  await page.getByText("You didn't pass the quiz").waitFor();
  await page.getByText('33%').waitFor();
  // Running out of time has to send the answers exactly once.
  assert.equal(posts().length, 1);
});
