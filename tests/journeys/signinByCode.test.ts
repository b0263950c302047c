import assert from 'node:assert/strict';
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test } from 'node:test';

import { toBuffer } from 'qrcode';
import sharp from 'sharp';

import { startJourney } from '../support/journey';

/** A camera that looks at a QR code on a grey table. */
const filmCode = async (text: string, file: string) => {
  const code = await toBuffer(text, { width: 300 });
  const table = { width: 640, height: 480, channels: 3 as const, background: '#889' };
  const picture = await sharp({ create: table })
    .composite([{ input: code }])
    .jpeg()
    .toBuffer();
  await writeFile(file, picture);
};

test('a learner signs in by holding a QR code in front of the camera', async () => {
  const directory = await mkdtemp(join(tmpdir(), 'camera-'));
  const film = join(directory, 'code.mjpeg');
  const link = encodeURIComponent('https://campus.example/mobileauth?token=scan-learner');
  await filmCode(`https://open.example/?link=${link}`, film);

  const { page, sandbox, stop } = await startJourney('127.0.23.2', {
    args: [
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-video-capture=${film}`,
    ],
  });
  try {
    await page.goto('/');
    await page.getByRole('button', { name: 'Scan a QR code' }).click();
    await page.waitForURL('**/Home');
    assert.equal(sandbox.control.requests('/mobiles/getQrCodeUserInfos/').length, 1);
  } finally {
    await stop();
    await rm(directory, { recursive: true });
  }
});
