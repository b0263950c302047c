/*
 * Drives the exported component gallery in a real browser. One server and one browser are started
 * for all tests, while each test opens its own page, which comes with a fresh browser context, so
 * stored stories and directions do not leak between tests. The tests cover the list and its memory
 * of the last story, the fit of the stories on two screen sizes and text directions, and the
 * effect of knobs on components.
 */
import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';

import type { Browser, Locator, Page } from 'playwright-core';

import { launchBrowser } from '../support/browser';
import { servePages } from '../support/pages';

const PHONE = { width: 390, height: 844 };
const TABLET = { width: 1024, height: 768 };

/** The exported gallery. Can be overridden to test another build. */
const DIRECTORY = process.env.APP_DIRECTORY ?? 'build/gallery';

let pages: Awaited<ReturnType<typeof servePages>>;
let browser: Browser;
before(async () => {
  pages = await servePages(DIRECTORY);
  browser = await launchBrowser();
});
after(async () => {
  // The browser closes first, so no page is still open when its server stops.
  await browser.close();
  pages.stop();
});

const openGallery = async (viewport = PHONE, direction = 'ltr') => {
  const page = await browser.newPage({ baseURL: pages.url, viewport, locale: 'en-US' });
  page.setDefaultTimeout(15_000);
  // Init scripts run before the page's own scripts, so the direction is stored before the gallery
  // can read it. They also run in child frames, where the check skips the write.
  await page.addInitScript(`if (window === top) localStorage.setItem('direction', '${direction}')`);
  await page.goto('/');
  await page.getByRole('tablist').waitFor();
  return page;
};
const openList = (page: Page) => page.getByRole('button', { name: 'Stories' }).click();
/**
 * Encoding keeps the slash and the space inside one parameter: Button/with text becomes
 * Button%2Fwith%20text.
 */
const openStory = (page: Page, path: string) => page.goto(`/?story=${encodeURIComponent(path)}`);

test('lists the components in order, and reopens the last story', async () => {
  const page = await openGallery();
  assert.deepEqual(await page.getByRole('tab').allTextContents(), ['Actions', 'Knobs', 'Notes']);
  await openList(page);
  // The first heading is not a component group, so it is left out of the comparison.
  const [, ...groups] = await page.getByRole('heading').allTextContents();
  assert.deepEqual(groups, [
    'ActionToolBar',
    'Avatar',
    'Button',
    'Card',
    'CardItem',
    'CheckboxWithLabel',
    'CustomFieldDate',
    'CustomFieldDropdown',
    'CustomFieldShortText',
    'FormInput',
    'Header',
    'IconLink',
    'Label',
    'BexaBadge',
    'BexaWelcomeMessage',
    'Loader',
    'OverlayLoader',
    'ProgressBar',
    'SwitchMenu',
    'HTMLView',
  ]);
  await page.getByRole('button', { name: 'with a card container' }).click();
  await page.getByRole('heading', { name: 'IconLink: with a card container' }).waitFor();
  // The reload carries no story in the address, so the gallery has to remember it by itself.
  await page.reload();
  await page.getByRole('heading', { name: 'IconLink: with a card container' }).waitFor();
});

/** Finds elements that overflow the screen horizontally. */
const FIND_OVERFLOW = `
  [...document.querySelectorAll('#root *')]
    .filter(element => {
      const { left, right, width } = element.getBoundingClientRect();
      return width > 0 && (left < -1 || right > innerWidth + 1);
    })
    .map(element => element.outerHTML.slice(0, 200))
`;

for (const [name, viewport, direction] of [
  ['a phone', PHONE, 'ltr'],
  ['a tablet, right to left', TABLET, 'rtl'],
] as const) {
  test(`shows every story within the screen of ${name}`, async () => {
    const page = await openGallery(viewport, direction);
    const errors: Error[] = [];
    // Uncaught errors are gathered over the whole loop, since a story that throws need not
    // overflow.
    page.on('pageerror', error => errors.push(error));
    await openList(page);
    const stories = await page.getByRole('button').count();
    // Starts at 1 because the list's first button is not a story. The index only fits the open
    // list, so each round ends by opening it again.
    for (let story = 1; story < stories; story += 1) {
      await page.getByRole('button').nth(story).click();
      await page.getByRole('tablist').first().waitFor();
      const title = await page.getByRole('heading').first().textContent();
      // One pixel of rounding is tolerated: on the 390 pixel phone, a right edge at 391 passes and
      // one at 391.5 is reported. The heading becomes the failure message and names the story.
      assert.deepEqual(await page.evaluate(FIND_OVERFLOW), [], title ?? '');
      await openList(page);
    }
    assert.deepEqual(errors, []);
  });
}

const styleOf = (locator: Locator) =>
  locator.evaluate(element => {
    // Computed colors come in rgb form whatever the knob was given, so #ff0000 is compared as
    // rgb(255, 0, 0). Only plain strings are returned, as the element itself stays in the browser.
    const { backgroundColor, borderTopColor, color } = getComputedStyle(element);
    return { backgroundColor, borderTopColor, color };
  });

test('re-renders a button when its knobs change', async () => {
  const page = await openGallery();
  await openStory(page, 'Button/with text');
  await page.getByRole('textbox', { name: 'Title' }).fill('Send');
  await page.getByRole('textbox', { name: 'Color' }).fill('#ff0000');
  // Locators are resolved at each use, so these two still find the elements after a knob
  // re-renders the button.
  const label = page.getByText('SEND');
  const body = page.getByRole('button', { name: 'Send' }).locator('> div');
  assert.equal((await styleOf(body)).backgroundColor, 'rgb(255, 0, 0)');
  // Wire moves the color from the body to the label: the body turns transparent and the text red.
  await page.getByRole('radio', { name: 'Wire' }).click();
  assert.equal((await styleOf(body)).backgroundColor, 'rgba(0, 0, 0, 0)');
  assert.equal((await styleOf(label)).color, 'rgb(255, 0, 0)');
  await page.getByRole('checkbox', { name: 'Disabled' }).click();
  assert.equal(await page.getByRole('button', { name: 'Send' }).isDisabled(), true);
});

test("keeps a field's value when its knobs change", async () => {
  const page = await openGallery();
  await openStory(page, 'CustomFieldShortText/default');
  const input = page.getByRole('textbox', { name: 'Short Text' });
  await input.fill('Ada');
  await page.getByRole('checkbox', { name: 'Has Error' }).click();
  // The error knob has to restyle the mounted field; its border color below proves that the knob
  // took effect.
  assert.equal(await input.inputValue(), 'Ada');
  assert.equal((await styleOf(input)).borderTopColor, 'rgb(238, 50, 26)');

  await openStory(page, 'CustomFieldDropdown/default');
  await page.getByRole('combobox', { name: 'Dropdown' }).selectOption('Brazil');
  await page.getByRole('checkbox', { name: 'Has Error' }).click();
  // The country's name is also the text of an option, so the locator is narrowed to the visible
  // text outside the select.
  await page.getByText('Brazil').and(page.locator(':visible:not(option)')).waitFor();

  await openStory(page, 'CustomFieldDate/default');
  await page.getByLabel('Date', { exact: true }).fill('2027-03-09');
  // The input takes the ISO form, while the component shows the date with slashes.
  await page.getByText('2027/03/09').waitFor();
  await page.getByRole('button', { name: 'Remove' }).click();
  await page.getByText('2027/03/09').waitFor({ state: 'detached' });
});
