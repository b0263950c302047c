import { setTimeout } from 'node:timers/promises';

import { io, type Socket } from 'socket.io-client';
import { PASSWORD } from './data/learners';
import { Reply } from './http/reply';
import { type Sandbox, startSandbox } from './server';
import { readSettings } from './settings';

const { appName, appKey, documentServiceToken, socketKey } = readSettings();
const BASIC = `Basic ${Buffer.from(`${appName}:${appKey}`).toString('base64')}`;

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ host: '127.0.0.1', apiPort: 0, socketPort: 0, secondApiPort: 0 });
});
afterAll(() => sandbox.stop());
beforeEach(() => sandbox.control.reset());

const form = (fields: Record<string, string | Blob>) => {
  const data = new FormData();
  for (const [name, value] of Object.entries(fields)) data.append(name, value);
  return data;
};

const send = (path: string, init: RequestInit = {}, tenant = 'tindral', server = sandbox.urls.api) =>
  fetch(server + path, {
    ...init,
    headers: { Authorization: BASIC, 'X-Subdomain': tenant, ...init.headers },
  });

const grant = async (fields: Record<string, string>, tenant?: string, server?: string) => {
  const response = await send('/oauth/token', { method: 'POST', body: form(fields) }, tenant, server);
  return response.json();
};

const signIn = async (username = 'learner', password = PASSWORD) =>
  grant({ grant_type: 'password', username, password });

const bearer = (token = '') => ({ Authorization: `Bearer ${token}` });

describe('token grants', () => {
  it('refreshes an expired token once per refresh token', async () => {
    const { access_token, refresh_token } = await signIn();
    sandbox.control.expireTokens('learner');
    const expired = await send('/mobiles/getCurrentUserLocale', { headers: bearer(access_token) });
    expect(expired.status).toBe(401);
    expect(expired.headers.get('Reason')).toBeNull();
    expect(await expired.json()).toMatchObject({ error: 'invalid_token' });

    const renewal = { grant_type: 'refresh_token', refresh_token };
    const renewed = await grant(renewal);
    const response = await send('/mobiles/getCurrentUserLocale', { headers: bearer(renewed.access_token) });
    expect(await response.json()).toBe('en-US');
    expect(await grant(renewal)).toEqual({ error: 'invalid_grant' });
  });

  it('locks the account after repeated wrong passwords, and resets the count on success', async () => {
    expect(await signIn('learner', 'wrong')).toMatchObject({
      reason: 'failed_login_attempt_left',
      attemptsRemaining: 4,
    });
    await signIn();
    const answers = [];
    for (let attempt = 0; attempt < 5; attempt += 1)
      answers.push((await signIn('learner', 'wrong')).attemptsRemaining);
    expect(answers).toEqual([4, 3, 2, 1, 0]);
    expect(await signIn()).toMatchObject({ reason: 'failed_login_attempt_limit_reached' });
  });

  it.each([
    ['nobody', { error: 'invalid_grant' }],
    ['inactive', { reason: 'user_not_activated' }],
    ['suspended', { reason: 'user_suspended' }],
  ])('rejects %s', async (username, refusal) => {
    expect(await signIn(username)).toMatchObject(refusal);
  });
});

describe('an invalid request', () => {
  const multipart = { 'Content-Type': 'multipart/form-data' };
  it.each<[string, string, RequestInit, string | undefined, RegExp]>([
    ['no tenant', '/companies/getCompanyInfos', {}, '', /X-Subdomain is empty/],
    ['a tenant that is the text null', '/languages', {}, 'null', /names no company/],
    [
      'foreign credentials',
      '/languages',
      { headers: { Authorization: 'Basic x' } },
      undefined,
      /credentials/,
    ],
    [
      'a form without boundary',
      '/oauth/token',
      { method: 'POST', body: 'x', headers: multipart },
      undefined,
      /boundary/,
    ],
    [
      'a form that is not multipart',
      '/oauth/token',
      { method: 'POST', body: new URLSearchParams({ a: 'b' }) },
      undefined,
      /multipart/,
    ],
    [
      'a missing field',
      '/oauth/token',
      { method: 'POST', body: form({ grant_type: 'password' }) },
      undefined,
      /"username" is missing/,
    ],
  ])('is rejected with a reason: %s', async (_, path, init, tenant, reason) => {
    const response = await send(path, init, tenant);
    expect(response.ok).toBe(false);
    expect(response.headers.get('Reason')).toMatch(reason);
  });

  it("rejects another company's tenant and a PUT that is not url-encoded", async () => {
    const { access_token } = await signIn();
    const headers = bearer(access_token);
    expect((await send('/mobiles/getCurrentUserLocale', { headers }, 'mellby')).status).toBe(400);
    const put = await send('/mobiles/updateCurrentUserLocale', {
      method: 'PUT',
      headers,
      body: form({ language: 'fr-FR' }),
    });
    expect(put.status).toBe(415);
  });
});

it('signs in a two-factor learner and returns the scripted admission result', async () => {
  const server = sandbox.urls.secondApi ?? '';
  const credentials = { grant_type: 'password', username: 'twofactor', password: PASSWORD };
  const { access_token } = await grant(credentials, 'mellby', server);
  const ask = async (path: string) =>
    (await send(path, { headers: bearer(access_token) }, 'mellby', server)).json();
  expect(await ask('/users/isTwoAuthValid/000000')).toBe('ko');
  expect(await ask('/users/isTwoAuthValid/246810')).toBe('ok');
  expect(await ask('/companyplans/canConnect/127.0.0.1')).toBe('ok');
  sandbox.control.answerAdmission('NOT_ALLOWED_IP');
  expect(await ask('/companyplans/canConnect/')).toBe('NOT_ALLOWED_IP');
});

it('serves a company of the second server only from that server', async () => {
  const ask = async (path: string, server?: string | null) =>
    (await send(path, {}, '', server ?? undefined)).json();
  const { api, secondApi } = sandbox.urls;
  const path = '/mobiles/getCompanyAuthInfos/MELLBY%20?customDomainFirst=1';
  expect(await ask(path, api)).toMatchObject({ code: 201 });
  expect(await ask(path, secondApi)).toMatchObject({
    code: 200,
    subdomain: 'mellby',
    front_url: `${secondApi}/front`,
  });

  const token = sandbox.control.issueToken('twofactor');
  expect(await ask(`/mobiles/getQrCodeUserInfos/${token}`, api)).toEqual({});
  expect(await ask(`/mobiles/getQrCodeUserInfos/${token}`, secondApi)).toMatchObject({ subdomain: 'mellby' });
  expect(await ask(`/mobiles/getQrCodeUserInfos/${token}`, secondApi)).toEqual({});
});

it('signs in a new learner once the account is activated', async () => {
  const username = 'new+learner@tindral.example';
  const fields = {
    email: username,
    username,
    idcompany: '1',
    idcompanytmp: '1',
    password: 'Summer-2026',
    confirmPassword: 'Summer-2026',
    firstname: 'New',
    lastname: 'Learner',
    idlanguage: '1',
    sendJson: 'true',
    idpartner: '12',
    'customfield-12': '121',
    'customfielddate-7': '2026-05-04',
  };
  const isUnique = () => send(`/users/isUniqueUser?username=${encodeURIComponent(username)}&idcompany=1`);
  expect(await (await isUnique()).json()).toBe(true);
  expect((await send('/users', { method: 'POST', body: form(fields) })).status).toBe(200);
  expect((await isUnique()).status).toBe(409);
  expect(await signIn(username, fields.password)).toMatchObject({ reason: 'user_not_activated' });

  await fetch(sandbox.control.mails()[0]?.link ?? '');
  const { access_token } = await signIn(username, fields.password);
  const { id } = sandbox.control.learner(username);
  const account = await send(`/customfields/getCustomfieldsForUserAccount/${id}`, {
    headers: bearer(access_token),
  });
  expect((await account.json()).customfields).toMatchObject([
    { customfieldId: 7, selectedValue: '2026/05/04' },
    { customfieldId: 9, selectedValue: false },
    { customfieldId: 12, selectedValue: 'South' },
    { customfieldId: 15, selectedValue: false },
  ]);
});

it('stores an uploaded image and serves byte ranges of it', async () => {
  const { access_token } = await signIn();
  const picture = new File(['0123456789'], 'user-profile-picture.png', { type: 'image/png' });
  const body = form({ file: picture, bucket: 'picture', path: 'users/' });
  const reply = await send('/mobiles/updateUserProfileImage', {
    method: 'POST',
    body,
    headers: bearer(access_token),
  });
  const { imgUrl } = await reply.json();
  const piece = await fetch(imgUrl, { headers: { Range: 'bytes=2-4' } });
  expect([piece.status, piece.headers.get('Content-Range'), await piece.text()]).toEqual([
    206,
    'bytes 2-4/10',
    '234',
  ]);
});

it('lists only the requested document renditions that are ready', async () => {
  const service = `${sandbox.urls.api}/box/2.0/files`;
  const headers = { ...bearer(documentServiceToken), 'x-rep-hints': '[pdf][extracted_text]' };
  const reply = await fetch(`${service}/9006?fields=representations,extension`, { headers });
  const { extension, representations } = await reply.json();
  const contents = await Promise.all(
    representations.entries.map(async ({ content }: { content: { url_template: string } }) => {
      const rendition = await fetch(content.url_template.replace('{+asset_path}', ''), { headers });
      return [rendition.status, rendition.headers.get('Content-Type')];
    }),
  );
  expect([extension, ...contents]).toEqual([
    'docx',
    [404, 'application/json'],
    [200, 'text/plain; charset=utf-8'],
  ]);
  expect((await fetch(`${service}/9006/content`)).status).toBe(401);
});

it('serves every file referenced by the sample data', async () => {
  const { access_token } = await signIn();
  const headers = bearer(access_token);
  const types = ['finished', 'finished_objective', 'timespent_real', 'timespent_eduduration'];
  const query = types.map((type, index) => `objectiveTypes[${index}]=${type}`).join('&');
  const replies = await Promise.all([
    send(`/mobiles/getUserProfile?${query}`, { headers }),
    send('/mobiles/getOnGoingtrainings', { headers }),
    send('/mobiles/getOnGoingtrainings?trainingStatusType=completed', { headers }),
    send('/step_text/10101?visualization=true', { headers }),
    send('/mobiles/getCompanyAuthInfos/tindral'),
    send('/mobiles/getCompanyAuthInfos/mellby', {}, '', sandbox.urls.secondApi ?? ''),
  ]);
  const texts = await Promise.all(replies.map(reply => reply.text()));
  const addresses = new Set(texts.join().match(/http:\/\/127\.0\.0\.1:\d+\/(storage|front)\/[^"\\]+/g));
  expect(addresses.size).toBeGreaterThan(20);
  const statuses = await Promise.all(
    [...addresses].map(async address => [address, (await fetch(address)).status]),
  );
  expect(statuses.filter(([, status]) => status !== 200)).toEqual([]);
});

describe('control', () => {
  it('intercepts the next requests to a path and records requests', async () => {
    sandbox.control.disturb({ path: '/languages', times: 2, reply: new Reply('<html>', 'text/html', 500) });
    sandbox.control.disturb({ path: '/languages', drop: true });
    const statuses = [(await send('/languages')).status, (await send('/languages')).status];
    await expect(send('/languages')).rejects.toThrow();
    statuses.push((await send('/languages')).status);
    expect(statuses).toEqual([500, 500, 200]);
    expect(sandbox.control.requests('/languages')).toHaveLength(4);
  });

  it('can process a request and then delay or replace its response', async () => {
    const headers = bearer((await signIn()).access_token);
    const path = '/mobiles/getCurrentUserLocale';
    const readLocale = async () => (await send(path, { headers })).json();
    const release = sandbox.control.hold({ path, isProcessed: true });
    const late = readLocale();
    while (sandbox.control.requests(path).length === 0) await setTimeout(5);

    const update = '/mobiles/updateCurrentUserLocale';
    const reply = new Reply('', 'text/html', 504);
    sandbox.control.disturb({ path: update, isProcessed: true, reply });
    const body = new URLSearchParams({ language: 'fr-FR' });
    expect((await send(update, { method: 'PUT', headers, body })).status).toBe(504);
    release();
    expect([await late, await readLocale()]).toEqual(['en-US', 'fr-FR']);
  });

  it('can be scripted over HTTP', async () => {
    await fetch(`${sandbox.urls.api}/__control/disturb?path=/languages&status=403&reason=Closed&body={}`);
    expect((await send('/languages')).headers.get('Reason')).toBe('Closed');
    const requests = await fetch(`${sandbox.urls.api}/__control/requests?path=/languages`);
    expect(await requests.json()).toMatchObject([{ path: '/languages', status: 403 }]);
  });

  it('sends a push message to the device that a learner registered', async () => {
    const { access_token } = await signIn();
    const body = form({ token: 'device-1', service: 'fcm', os: 'ios' });
    await send('/users/saveDeviceToken', { method: 'POST', body, headers: bearer(access_token) });
    const stream = await fetch(`${sandbox.urls.api}/push/device-1`);
    const reader = stream.body?.pipeThrough(new TextDecoderStream()).getReader();
    await reader?.read();
    const message = {
      username: 'learner',
      title: 'Quiz',
      body: 'Try it',
      data: { type: 'quiz', stepId: '4' },
    };
    expect(sandbox.control.sendPush(message)).toBe(1);
    const { value = '' } = (await reader?.read()) ?? {};
    expect(JSON.parse(value.replace('data: ', ''))).toMatchObject({
      data: { userId: '42', type: 'quiz', stepId: '4' },
    });
    await reader?.cancel();
  });
});

describe('the company socket', () => {
  const connect = async (changes: Record<string, string> = {}) => {
    const { access_token } = await signIn();
    const reply = await send('/communitysockets/authenticateSocket', {
      method: 'POST',
      headers: bearer(access_token),
    });
    const { authSignature, companyId } = JSON.parse(await reply.json());
    return io(`${sandbox.urls.socket}/company_${companyId}`, {
      transports: ['websocket'],
      forceNew: true,
      query: {
        redisResourceKey: 'community:access',
        authSignature,
        userId: '42',
        redisResourceSetName: 'talks',
        socketIoAuthKey: socketKey,
        ...changes,
      },
    });
  };
  const next = (socket: Socket, event: string) => new Promise(resolve => socket.once(event, resolve));

  it('broadcasts presence and scripted events', async () => {
    const socket = await connect();
    expect(await next(socket, 'message')).toEqual({
      event: 'event_connected',
      message: { onlineUsers: [42, 43, 44] },
    });
    const alert = { message: { idtalk: '201', eventname: 'community-post-message-alert' } };
    const received = next(socket, 'community-post-message-alert');
    sandbox.control.sendSocketEvent(1, 'community-post-message-alert', alert);
    expect(await received).toEqual(alert);
    socket.close();
  });

  it("rejects another learner's signature", async () => {
    const socket = await connect({ userId: '43' });
    expect(await next(socket, 'connect_error')).toMatchObject({ message: expect.stringMatching(/userId/) });
    socket.close();
  });
});
