import type { Locator, Page } from 'playwright-core';

import { button } from './locators';

export const stepRoute = (stepId: number, stepType: string) =>
  `/Step?trainingId=${Math.floor(stepId / 100)}&stepId=${stepId}&stepType=${stepType}&title=Questions`;

/** Waits until the element has come to rest in the middle of the window. */
export const untilCentred = async (locator: Locator) => {
  const element = await locator.elementHandle();
  await locator.page().waitForFunction(target => {
    const { left, right } = target?.getBoundingClientRect() ?? { left: 0, right: 0 };
    return Math.abs(left - (window.innerWidth - right)) < 2;
  }, element);
  return locator;
};

/** The card of a question, once it is the one in view. */
export const shownCard = (page: Page, number: number) =>
  untilCentred(page.getByRole('group', { name: `Question ${number}`, exact: true }));

/** Drags the pager by the top of its cards, where there are no controls. */
export const swipe = async (page: Page, direction: 1 | -1 = 1) => {
  const card = page.getByRole('group', { name: /^Question \d+$/ }).first();
  const box = await card.boundingBox();
  const middle = (page.viewportSize()?.width ?? 0) / 2;
  await dragMouse(page, middle, middle - 100 * direction, (box?.y ?? 0) + 10);
};

export const nextCard = async (page: Page, number: number) => {
  await swipe(page);
  return shownCard(page, number);
};

export const dismissSwipeHint = (page: Page) => page.getByRole('dialog').getByRole('button').click();

export const startAnswering = async (page: Page) => {
  await button(page, "Let's go!").click();
  await dismissSwipeHint(page);
  return shownCard(page, 1);
};

export const showSendButton = async (page: Page) => {
  await swipe(page);
  return untilCentred(button(page, 'Send'));
};

/** Clicks at fractions of the element's visible size, which includes its zoom. */
export const clickAt = async (locator: Locator, x: number, y: number) => {
  const box = await locator.boundingBox();
  if (!box) throw new Error('The element is not shown');
  await locator.page().mouse.click(box.x + x * box.width, box.y + y * box.height);
};

export const dragMouse = async (page: Page, from: number, to: number, y: number) => {
  await page.mouse.move(from, y);
  await page.mouse.down();
  await page.mouse.move(to, y, { steps: 8 });
  await page.mouse.up();
};
