import { sendRequest } from '#/core/api/http';

const originalFetch = globalThis.fetch;
afterEach(() => {
  globalThis.fetch = originalFetch;
  jest.useRealTimers();
});

const untilAborted = ({ signal }: RequestInit = {}) =>
  new Promise<never>((_, reject) => signal?.addEventListener('abort', () => reject(new Error('Aborted'))));

it.each([
  ['no reply', (_: unknown, init?: RequestInit) => untilAborted(init)],
  [
    'a reply without an end',
    async (_: unknown, init?: RequestInit) =>
      Object.assign(new Response(''), { text: () => untilAborted(init) }),
  ],
])('ends a request that gets %s after a minute', async (_, answer) => {
  jest.useFakeTimers();
  globalThis.fetch = answer;
  const ended = jest.fn();
  const request = sendRequest('https://api.example.com/', { method: 'GET' }).catch(ended);
  await jest.advanceTimersByTimeAsync(59_000);
  expect(ended).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1_000);
  await request;
  expect(ended).toHaveBeenCalled();
});
