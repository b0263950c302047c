import { createDirectLine } from '.';

class FakeSocket {
  static opened: FakeSocket[] = [];
  onclose?: () => void;
  close = jest.fn();
  constructor() {
    FakeSocket.opened.push(this);
  }
}

it('refreshes its token, backs off while the service is down, and stops when ended', async () => {
  jest.useFakeTimers();
  const answer = (body: object) => ({ ok: true, status: 200, text: async () => JSON.stringify(body) });
  const fetch = jest.fn().mockResolvedValue(answer({ streamUrl: 'wss://bot/stream' }));
  Object.assign(globalThis, { fetch, WebSocket: FakeSocket });
  const onEvent = jest.fn();
  const client = createDirectLine({ baseUrl: 'https://bot', conversationId: 'c', token: 'first', onEvent });

  fetch.mockResolvedValueOnce(answer({ token: 'second' }));
  await jest.advanceTimersByTimeAsync(15 * 60_000);
  expect(fetch.mock.lastCall[0]).toBe('https://bot/tokens/refresh');
  expect(onEvent.mock.calls).toEqual([[{ type: 'token-refreshed' }]]);
  expect(client.credentials().token).toBe('second');

  fetch.mockClear().mockRejectedValue(new TypeError('Network request failed'));
  FakeSocket.opened[0]?.onclose?.();
  await jest.advanceTimersByTimeAsync(1000 + 2000 + 4000);
  expect(fetch).toHaveBeenCalledTimes(3);
  expect(fetch.mock.lastCall[1].headers.Authorization).toBe('Bearer second');

  client.end();
  expect(jest.getTimerCount()).toBe(0);
  await expect(client.postActivity({ type: 'message' })).rejects.toThrow('not connected');
  jest.useRealTimers();
});
