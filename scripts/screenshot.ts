/** Takes the README's screenshot. */
import type { Page } from 'playwright-core';
import sharp from 'sharp';

import { startJourney } from '../tests/support/journey';
import { startAnswering, stepRoute } from '../tests/support/questions';
import { exportWeb } from './exportWeb';

const answerFirstQuestion = async (page: Page) => {
  const card = await startAnswering(page);
  await card.getByRole('radio', { name: 'three-season' }).click();
};

const SCREENS: { route: string; prepare?: (page: Page) => Promise<void> }[] = [
  { route: '/' },
  { route: '/Training?trainingId=101&title=Fitting a boot' },
  { route: stepRoute(10404, 'quiz'), prepare: answerFirstQuestion },
  { route: '/Loading' },
];

/** Long enough for images and entrance animations. */
const SETTLE_TIME = 4000;

const compose = (images: Buffer[]) => `
  <style>
    body { margin: 0; height: 100vh; display: flex; justify-content: space-evenly; align-items: center; background: #eef1f5 }
    img { width: 330px; padding: 9px; border-radius: 32px; background: #20242c; box-shadow: 0 14px 36px #20242c38 }
  </style>
  ${images.map(image => `<img src="data:image/png;base64,${image.toString('base64')}">`).join('')}`;

const main = async () => {
  exportWeb('build/web');
  const { page, signIn, stop } = await startJourney();
  const images: Buffer[] = [];
  for (const { route, prepare } of SCREENS) {
    await signIn('learner', route);
    await prepare?.(page);
    await page.waitForTimeout(SETTLE_TIME);
    images.push(await page.screenshot());
  }
  await page.goto('about:blank');
  await page.setViewportSize({ width: 1600, height: 820 });
  await page.setContent(compose(images));
  await sharp(await page.screenshot())
    .png({ palette: true, quality: 95, effort: 10 })
    .toFile('docs/screenshot.png');
  await stop();
};

void main();
