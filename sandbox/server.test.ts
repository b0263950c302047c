import { io } from 'socket.io-client';
import { PASSWORD } from './data/learners';
import { type Sandbox, startSandbox } from './server';

const BASIC = `Basic ${Buffer.from('fennick-app:Kq9vTmZa2HcWn5LdRy3PfGx7JbUk6Et1Np').toString('base64')}`;

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ host: '127.0.0.12', apiPort: 0, socketPort: 0, secondApiPort: 0 });
});
afterAll(() => sandbox.stop());
beforeEach(() => sandbox.control.reset());

const form = (fields: Record<string, string | Blob>) => {
  const data = new FormData();
  for (const [name, value] of Object.entries(fields)) data.append(name, value);
  return data;
};

const send = (path: string, init: RequestInit = {}, tenant = 'tindral', server = sandbox.urls.api) =>
  fetch(server + path, { ...init, headers: { Authorization: BASIC, 'X-Subdomain': tenant, ...init.headers } });

const grant = async (fields: Record<string, string>, tenant?: string, server?: string) => {
  const response = await send('/oauth/token', { method: 'POST', body: form(fields) }, tenant, server);
  return response.json();
};

const signIn = async (username = 'learner', password = PASSWORD) =>
  grant({ grant_type: 'password', username, password });

const bearer = (token: string) => ({ Authorization: `Bearer ${token}` });

describe('the grants', () => {
  it('renews an expired token once for each refresh token', async () => {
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

  it('counts wrong passwords until the account is locked, and forgets them after a right one', async () => {
    expect(await signIn('learner', 'wrong')).toMatchObject({ reason: 'failed_login_attempt_left', attemptsRemaining: 4 });
    await signIn();
    const answers = [];
    for (let attempt = 0; attempt < 5; attempt += 1) answers.push((await signIn('learner', 'wrong')).attemptsRemaining);
    expect(answers).toEqual([4, 3, 2, 1, 0]);
    expect(await signIn()).toMatchObject({ reason: 'failed_login_attempt_limit_reached' });
  });

  it.each([
    ['nobody', { error: 'invalid_grant' }],
    ['inactive', { reason: 'user_not_activated' }],
    ['suspended', { reason: 'user_suspended' }],
  ])('refuses %s', async (username, refusal) => {
    expect(await signIn(username)).toMatchObject(refusal);
  });
});

describe('what breaks the interface', () => {
  const multipart = { 'Content-Type': 'multipart/form-data' };
  it.each<[string, string, RequestInit, string | undefined, RegExp]>([
    ['no tenant', '/companies/getCompanyInfos', {}, '', /X-Subdomain is empty/],
    ['a tenant that is the text null', '/languages', {}, 'null', /names no company/],
    ['foreign credentials', '/languages', { headers: { Authorization: 'Basic x' } }, undefined, /credentials/],
    ['a form without boundary', '/oauth/token', { method: 'POST', body: 'x', headers: multipart }, undefined, /boundary/],
    ['a form that is not multipart', '/oauth/token', { method: 'POST', body: new URLSearchParams({ a: 'b' }) }, undefined, /multipart/],
    ['a missing field', '/oauth/token', { method: 'POST', body: form({ grant_type: 'password' }) }, undefined, /"username" is missing/],
  ])('is refused with its reason: %s', async (_, path, init, tenant, reason) => {
    const response = await send(path, init, tenant);
    expect(response.ok).toBe(false);
    expect(response.headers.get('Reason')).toMatch(reason);
  });

  it("refuses another company's tenant and a PUT that is not url-encoded", async () => {
    const { access_token } = await signIn();
    const headers = bearer(access_token);
    expect((await send('/mobiles/getCurrentUserLocale', { headers }, 'mellby')).status).toBe(400);
    const put = await send('/mobiles/updateCurrentUserLocale', { method: 'PUT', headers, body: form({ language: 'fr-FR' }) });
    expect(put.status).toBe(415);
  });
});
