import assert from 'node:assert/strict';
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test } from 'node:test';

import { toBuffer } from 'qrcode';
import sharp from 'sharp';

import { launchBrowser } from '../support/browser';
import { startJourney } from '../support/journey';

/** A camera that looks at a QR code on a grey table. */
const filmCode = async (text: string, file: string) => {
  const code = await toBuffer(text, { width: 300 });
  const table = { width: 640, height: 480, channels: 3 as const, background: '#889' };
  const picture = await sharp({ create: table }).composite([{ input: code }]).jpeg().toBuffer();
  await writeFile(file, picture);
};

test('a learner signs in by holding a QR code in front of the camera', async () => {
  const journey = await startJourney('127.0.23.2');
  const directory = await mkdtemp(join(tmpdir(), 'camera-'));
  const film = join(directory, 'code.mjpeg');
  const token = journey.sandbox.control.issueToken('learner');
  const link = encodeURIComponent(`${journey.url}/mobileauth?token=${token}`);
  await filmCode(`${journey.url}/?link=${link}`, film);

  const browser = await launchBrowser({
    args: [
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-video-capture=${film}`,
    ],
  });
  try {
    const page = await browser.newPage({ baseURL: journey.url });
    page.setDefaultTimeout(10_000);
    await page.goto('/');
    await page.getByRole('button', { name: 'Scan a QR code' }).click();
    await page.waitForURL('**/Home');
    assert.equal(journey.sandbox.control.requests('/mobiles/getQrCodeUserInfos/').length, 1);
  } finally {
    await browser.close();
    await journey.stop();
    await rm(directory, { recursive: true });
  }
});
