/** Takes the README's screenshot. */
import { mkdirSync } from 'node:fs';

import type { Browser, Page } from 'playwright-core';
import sharp from 'sharp';

import { startJourney } from '../tests/support/journey';
import { exportWeb } from './exportWeb';

const TABLET = { width: 1024, height: 768 };
const PHONE = { width: 390, height: 844 };

const fillSignIn = async (page: Page) => {
  await page.getByRole('textbox').fill('tindral');
  await page.getByRole('button', { name: 'Confirm' }).click();
  await page.getByRole('button', { name: 'Login and password' }).click();
  await page.getByPlaceholder('Login').fill('learner');
  await page.getByPlaceholder('Password').fill('Welcome-2026');
  await page.getByPlaceholder('Password').blur();
};

const openAccount = async (page: Page) => {
  await fillSignIn(page);
  await page.getByRole('button', { name: 'Log in', exact: true }).click();
  await page.getByRole('tab').last().click();
  await page.getByText('Maya Lindqvist').waitFor();
};

const photograph = async (
  browser: Browser,
  baseURL: string,
  viewport: typeof PHONE,
  lead: (page: Page) => Promise<void>,
) => {
  const page = await browser.newPage({ baseURL, viewport, deviceScaleFactor: 2, reducedMotion: 'reduce' });
  await page.goto('/');
  await lead(page);
  await page.waitForTimeout(1500);
  const picture = await page.screenshot();
  await page.close();
  return `data:image/png;base64,${picture.toString('base64')}`;
};

const compose = (tablet: string, phone: string) => `
  <style>
    body { margin: 0; width: 800px; height: 520px; position: relative; background: #eef1f5 }
    img { position: absolute; box-sizing: content-box; background: #20242c; box-shadow: 0 10px 28px #20242c38 }
    #tablet { left: 36px; top: 28px; width: 592px; padding: 10px; border-radius: 20px }
    #phone { right: 36px; bottom: 28px; width: 184px; padding: 6px; border-radius: 24px }
  </style>
  <img id="tablet" src="${tablet}"><img id="phone" src="${phone}">`;

const main = async () => {
  exportWeb('build/web');
  const journey = await startJourney();
  const browser = journey.page.context().browser();
  if (!browser) throw new Error('The browser was closed');
  const tablet = await photograph(browser, journey.url, TABLET, fillSignIn);
  const phone = await photograph(browser, journey.url, PHONE, openAccount);
  const page = await browser.newPage({ viewport: { width: 800, height: 520 }, deviceScaleFactor: 2 });
  await page.setContent(compose(tablet, phone));
  mkdirSync('docs', { recursive: true });
  await sharp(await page.screenshot())
    .png({ palette: true, quality: 95, effort: 10 })
    .toFile('docs/screenshot.png');
  await journey.stop();
};

void main();
