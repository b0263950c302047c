/** @jest-environment node */
import 'fake-indexeddb/auto';

import { files } from './index';

const root = `${files.documentDirectory}images`;

const revoked: string[] = [];
let addresses = 0;

beforeAll(() => {
  URL.createObjectURL = () => `blob:${(addresses += 1)}`;
  URL.revokeObjectURL = address => revoked.push(address);
});

beforeEach(async () => {
  await files.remove(root);
  await files.makeDirectory(`${root}/home`);
});

it('moves and removes a directory recursively, and leaves its siblings', async () => {
  await files.writeText(`${root}/home/a.txt`, 'a');
  await files.makeDirectory(`${root}/home-2`);
  await files.move(`${root}/home`, `${root}/news/`);
  expect((await files.list(root)).sort()).toEqual(['home-2', 'news']);
  expect(await files.readText(`${root}/news/a.txt`)).toBe('a');

  await files.remove(`${root}/news`);
  await files.remove(`${root}/news`);
  expect(await files.list(root)).toEqual(['home-2']);
  expect(await files.exists(`${root}/news/a.txt`)).toBe(false);
});

it('rejects the same operations as a device', async () => {
  await expect(files.writeText(`${root}/nowhere/a.txt`, 'a')).rejects.toThrow('no directory');
  await expect(files.readText(`${root}/home/a.txt`)).rejects.toThrow('no file');
  await expect(files.list(`${root}/nowhere`)).rejects.toThrow('no directory');
  await expect(files.remove(`${root}/home/../news`)).rejects.toThrow('leads out');
  await files.writeText(`${root}/home/a.txt`, 'a');
  await expect(files.move(`${root}/home/missing.txt`, `${root}/home/a.txt`)).rejects.toThrow('no file');
  expect(await files.info(`${root}/home/a.txt`)).toEqual({ exists: true, size: 1 });
});

it('keeps the body of an error response and returns its status', async () => {
  globalThis.fetch = async () =>
    new Response('gone', { status: 404, headers: { 'Content-Type': 'text/plain' } });
  const reply = await files.download('https://example.com/a.png', `${root}/home/a.png`);
  expect(reply).toEqual({ status: 404, headers: { 'content-type': 'text/plain' } });
  expect(await files.readText(`${root}/home/a.png`)).toBe('gone');
});

it('returns the same display URI until the file changes', async () => {
  const uri = `${root}/home/a.png`;
  await files.writeBytes(uri, new Uint8Array([1]));
  const [first, second] = await Promise.all([files.displayUri(uri), files.displayUri(uri)]);
  expect(first).toMatch('blob:');
  expect(second).toBe(first);

  await files.writeBytes(uri, new Uint8Array([2]));
  expect(await files.displayUri(uri)).not.toBe(first);
  await files.remove(root);
  expect(revoked).toHaveLength(2);
  expect(await files.displayUri(uri)).toBe(uri);
  expect(await files.displayUri('https://example.com/a.png')).toBe('https://example.com/a.png');
});

it('gives up on a download after 60 s of silence, however long it has run', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  let sendChunk = () => {};
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (_url, options) => {
    const body = new ReadableStream({
      start(stream) {
        sendChunk = () => stream.enqueue(new Uint8Array([1]));
        options?.signal?.addEventListener('abort', () => stream.error(new Error('Aborted')));
      },
    });
    return new Response(body);
  });
  const onFailure = jest.fn();
  files.download('https://example.com/slow.png', `${root}/home/slow.png`).catch(onFailure);

  await jest.advanceTimersByTimeAsync(50_000);
  sendChunk();
  await jest.advanceTimersByTimeAsync(59_000);
  expect(onFailure).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1000);
  jest.useRealTimers();
  expect(onFailure).toHaveBeenCalled();
  expect(await files.exists(`${root}/home/slow.png`)).toBe(false);
});
