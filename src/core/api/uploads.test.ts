import { api } from '#/core/api/api';
import { RefusedRequest } from '#/core/api/ApiClient';
import { type LocalFile, postFile, toUploadFile } from '#/core/api/uploads';
import { startNewSession } from '#/core/session/AuthSession';
import { call } from '#/core/store/effects';

import { mockAppState } from '../../../tests/unit/mockAppState';
import { startStore } from '../../../tests/unit/runningStore';

it.each<[LocalFile, string | undefined, string, string]>([
  [{ uri: 'file:///a.b/1.JPG', name: 'IMG.HEIC', type: 'image' }, 'me', 'me.jpg', 'image/jpeg'],
  [{ uri: 'blob:http://app.example/1', name: 'My #1 pic?.PNG' }, 'me', 'me.png', 'image/png'],
  [{ uri: 'blob:http://app.example/1', mimeType: 'video/mp4;codecs=avc1' }, 'me', 'me.mp4', 'video/mp4'],
  [{ uri: 'content://files/doc.12', name: 'Plan.PDF' }, undefined, 'Plan.PDF', 'application/pdf'],
  [{ uri: 'file:///1.py', name: 'run.py', type: 'text/x-python' }, undefined, 'run.py', 'text/x-python'],
])('names and types the upload of %j', async (file, baseName, name, type) => {
  expect(await toUploadFile(file, baseName)).toMatchObject({ uri: file.uri, name, type });
});

afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

const BROKEN_OFF = new TypeError('Network request failed');

it.each([
  ['repeats it after a return', 'background', BROKEN_OFF, false, 2],
  ['fails in the foreground', 'active', BROKEN_OFF, false, 1],
  ['does not repeat a refusal', 'background', new RefusedRequest('Too big'), false, 1],
  ['does not repeat it for the next learner', 'background', BROKEN_OFF, true, 1],
] as const)('an upload that breaks off: %s', async (_, state, error, signsOut, posts) => {
  jest.useFakeTimers();
  const moveTo = mockAppState();
  const post = jest.spyOn(api, 'post').mockImplementation(() => call(async () => ({ fileId: 7 })));
  post.mockImplementationOnce(() =>
    call(async () => {
      moveTo(state);
      throw error;
    }),
  );
  const { result } = startStore().run(() => postFile('/upload', {}));
  const outcome = result.catch((reason: unknown) => reason);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(post).toHaveBeenCalledTimes(1);
  if (signsOut) startNewSession();
  moveTo('active');
  await jest.advanceTimersByTimeAsync(1000);
  expect(await outcome).toEqual(posts === 1 ? error : { fileId: 7 });
  expect(post).toHaveBeenCalledTimes(posts);
});
