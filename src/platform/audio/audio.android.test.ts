import { androidOutput } from '#/platform/testing/expoAudio';

import { audio } from './index';

it('leaves TalkBack and other apps on the headphones', async () => {
  await audio.enable('doNotMix');
  const sound = await audio.createSound('https://a.example/sound.mp3');
  sound.play();
  expect(androidOutput.isLoudspeakerForced).toBe(false);
});
