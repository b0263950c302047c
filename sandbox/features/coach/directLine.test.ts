/*
 * Runs the Direct Line client against a real sandbox over HTTP and WebSocket. One test follows a
 * single conversation from token to expiry, collecting the texts that arrive on the stream. The
 * sandbox's controls cause the dropped stream and the expired token. The steps build on each
 * other, so their order matters.
 */
import { type Activity, ConnectionStatus, DirectLine } from 'botframework-directlinejs';
import { WebSocket } from 'ws';
import { type Sandbox, startSandbox } from '../../server';
import { readSettings } from '../../settings';

// The official client expects a browser.
Object.assign(globalThis, { WebSocket, XMLHttpRequest: jest.requireActual('xhr2') });

/**
 * The id must be "o_" and the learner's number, since the endpoint compares it with the owner of
 * the conversation.
 */
const from = { id: 'o_42', name: 'learner', role: 'user' } as const;

let sandbox: Sandbox;
beforeAll(async () => {
  // Port 0 lets the system pick free ports, so the test does not clash with a running sandbox.
  sandbox = await startSandbox({ host: '127.0.0.1', apiPort: 0, socketPort: 0 });
});
afterAll(() => sandbox.stop());

/**
 * Polls every 10 ms and has no limit of its own; a condition that is never met runs into the
 * test's 60-second timeout.
 */
const until = async (isMet: () => boolean) => {
  while (!isMet()) await new Promise(resolve => setTimeout(resolve, 10));
};

it('lets the official client send messages, resume a dropped stream and notice an expired token', async () => {
  const domain = `${sandbox.urls.api}/v3/directline`;
  const response = await fetch(`${domain}/tokens/generate`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${readSettings().chatbotSecret}`, 'Content-Type': 'application/json' },
    body: JSON.stringify({ user: from }),
  });
  const { token } = await response.json();
  // `random` picks the delay before a reconnection.
  const client = new DirectLine({ domain, token, random: () => 0 });
  const texts: unknown[] = [];
  const subscription = client.activity$.subscribe(activity =>
    texts.push('text' in activity && activity.text),
  );
  // The access token "old" belongs to no learner session, so the coach answers with its apology
  // instead of the menu.
  const hello: Activity = { type: 'message', from, text: 'Hello', channelData: { oauthAccessToken: 'old' } };

  expect(await client.postActivity(hello).toPromise()).toMatch(/\|0000000$/);
  // Waits for the echoed message and the apology, so that both have arrived before the stream is
  // cut.
  await until(() => texts.length >= 2);
  // The message is sent right after the drop, so it has to reach the client through the replay on
  // reconnection.
  sandbox.control.dropConnections('learner');
  sandbox.control.sendCoachMessage('learner', 'While you were away');
  await until(() => texts.length >= 3);
  expect(texts).toEqual([
    'Hello',
    expect.stringContaining('cannot reach your account'),
    'While you were away',
  ]);

  sandbox.control.expireCoachTokens('learner');
  // The expired token makes the post fail with a 403, which the client reports as "retry" rather
  // than as an exception.
  expect(await client.postActivity(hello).toPromise()).toBe('retry');
  expect(client.connectionStatus$.getValue()).toBe(ConnectionStatus.ExpiredToken);
  subscription.unsubscribe();
  client.end();
}, 60_000);
