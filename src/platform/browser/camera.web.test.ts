import { recordVideo } from './camera';

it.each([
  ['video/mp4;codecs=avc1', 'mp4'],
  ['', 'webm'],
])('names a recording of type "%s" .%s', async (mimeType, extension) => {
  class Recorder {
    static isTypeSupported = () => false;
    mimeType = mimeType;
    state = 'recording';
    onstop = () => {};
    start() {}
    stop() {
      this.onstop();
    }
  }
  Object.assign(globalThis, { MediaRecorder: Recorder });
  const { recording, stop } = recordVideo({} as MediaStream, Infinity);
  stop();
  expect(await recording).toMatchObject({ extension });
});
