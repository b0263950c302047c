import assert from 'node:assert/strict';
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test } from 'node:test';

import { toBuffer } from 'qrcode';
import sharp from 'sharp';

import { type Journey, startJourney } from '../support/journey';

/** A fake camera frame: a QR code on a grey background. */
const drawPicture = async (text: string) => {
  const code = await toBuffer(text, { width: 300 });
  const table = { width: 640, height: 480, channels: 3 as const, background: '#889' };
  return sharp({ create: table })
    .composite([{ input: code }])
    .jpeg()
    .toBuffer();
};

/** Opens a browser whose fake camera shows a QR code. */
const scan = async (text: string, look: (journey: Journey) => Promise<void>) => {
  const directory = await mkdtemp(join(tmpdir(), 'camera-'));
  const film = join(directory, 'code.mjpeg');
  await writeFile(film, await drawPicture(text));
  const journey = await startJourney({
    args: [
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-video-capture=${film}`,
    ],
  });
  try {
    await journey.page.goto('/');
    await journey.page.getByRole('button', { name: 'Scan a QR code' }).click();
    await look(journey);
  } finally {
    await journey.stop();
    await rm(directory, { recursive: true });
  }
};

test('a learner signs in by holding a QR code in front of the camera', () => {
  const link = encodeURIComponent('https://campus.example/mobileauth?token=scan-learner');
  return scan(`https://open.example/?link=${link}`, async ({ page, sandbox }) => {
    await page.waitForURL('**/Home');
    assert.equal(sandbox.control.requests('/mobiles/getQrCodeUserInfos/').length, 1);
  });
});

test('an invalid QR code shows the reason and lets the user go back', () =>
  scan('token=scan-blocked', async ({ page, sandbox }) => {
    await page.getByText('You are not allowed to log in').waitFor();
    await page.getByRole('button', { name: 'Close' }).click();
    await page.getByText('What is your platform URL?').waitFor();
    assert.equal(sandbox.control.requests('/mobiles/getQrCodeUserInfos/').length, 1);
  }));
