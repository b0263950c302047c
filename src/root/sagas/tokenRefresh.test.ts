import { waitFor } from '@testing-library/react-native';

import { api } from '#/core/api/api';
import { ApiClient, RefusedRequest } from '#/core/api/ApiClient';
import { callWithTokenRefresh } from '#/core/api/callWithTokenRefresh';
import { handleLoginState, logOut, storeTokens } from '#/core/session/authActions';
import { AuthSession } from '#/core/session/AuthSession';
import { all } from '#/core/store/effects';
import { secureStorage } from '#/platform/secureStorage';

import { Reply } from '../../../sandbox/http/reply';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { getLogin, json, startSession } from '../../../tests/unit/session';

jest.mock('#/kit/theme/fonts', () => ({ loadFont: async () => {} }));

const sandbox = startTestSandbox();

it('refreshes expired tokens once for two concurrent requests', async () => {
  const { store, run, loggedIn } = startSession();
  store.dispatch(handleLoginState(await getLogin()));
  await loggedIn();
  sandbox.control.expireTokens();
  const readLocale = () =>
    callWithTokenRefresh<string>(ApiClient.sendWithToken, ['GET', '/mobiles/getCurrentUserLocale']);
  const { result } = run(() => all([readLocale(), readLocale()]));
  expect(await result).toEqual(['en-US', 'en-US']);
  const renewals = sandbox.control
    .requests('/oauth/token')
    .filter(({ body }) => JSON.stringify(body).includes('refresh_token'));
  expect(renewals).toHaveLength(1);
});

it.each([408, 429, 500])('stays signed in when the token refresh gets status %i', async status => {
  const { store, run, session, loggedIn } = startSession();
  store.dispatch(handleLoginState(await getLogin()));
  await loggedIn();
  sandbox.control.expireTokens();
  const readLocale = () =>
    run(() => callWithTokenRefresh<string>(ApiClient.sendWithToken, ['GET', '/mobiles/getCurrentUserLocale']))
      .result;
  const failure = json('{"error":"unavailable"}', status);
  sandbox.control.disturb({ path: '/oauth/token', reply: failure });
  await expect(readLocale()).rejects.toThrow(`Server returned ${status} error`);
  sandbox.control.disturb({ path: '/companyplans/canConnect', reply: failure, times: 2 });
  await expect(readLocale()).rejects.toThrow(`Server returned ${status} error`);
  expect(session().accessToken).not.toBeNull();
  expect(await readLocale()).toBe('en-US');
});

it('stays signed in when a request is refused without a "Reason" header', async () => {
  const { store, run, sent, loggedIn } = startSession();
  store.dispatch(handleLoginState(await getLogin()));
  await loggedIn();
  sandbox.control.hideReasons();
  const form = { 'current-password': 'wrong', password: 'Welcome-2027', password_again: 'Welcome-2027' };
  const request = run(() => api.put('/users/modifyPassword', form)).result;
  await expect(request).rejects.toEqual(new RefusedRequest('Wrong password'));
  expect(sent(logOut)).toEqual([]);
});

describe('a token refresh', () => {
  const TOKEN = '/oauth/token';
  const ADMISSION = '/companyplans/canConnect';

  const startExpired = async () => {
    const running = startSession();
    running.store.dispatch(handleLoginState(await getLogin()));
    await running.loggedIn();
    sandbox.control.expireTokens();
    return { ...running, request: () => running.run(() => api.get('/mobiles/getCurrentUserLocale')).result };
  };

  it.each([
    [TOKEN, '[]', false],
    [TOKEN, '{}', false],
    [TOKEN, 'null', false],
    [TOKEN, '{"reason":"user_suspended"}', true],
    [TOKEN, '{"access_token":"alone"}', true],
    [ADMISSION, '[]', false],
    [ADMISSION, '{}', false],
    [ADMISSION, 'null', false],
    [ADMISSION, '""', false],
    [ADMISSION, '"UNKNOWN_CODE"', true],
    [ADMISSION, '{"access_token":"a","refresh_token":"r"}', true],
  ])('fails when %s responds with %s, and signs out: %s', async (path, text, signsOut) => {
    const { request, sent } = await startExpired();
    sandbox.control.disturb({ path, reply: json(text), times: 2 });
    await expect(request()).rejects.toThrow();
    expect(sent(logOut).length > 0).toBe(signsOut);
    expect(sent(storeTokens)).toHaveLength(1);
  });

  it('stays signed in if the new token expires before the admission check', async () => {
    const { request, sent } = await startExpired();
    const release = sandbox.control.hold({ path: ADMISSION });
    const checks = sandbox.control.requests(ADMISSION).length;
    const failure = expect(request()).rejects.toThrow();
    await waitFor(() => expect(sandbox.control.requests(ADMISSION)).toHaveLength(checks + 1));
    sandbox.control.expireTokens();
    release();
    await failure;
    expect(sent(logOut)).toEqual([]);
    expect(await request()).toBe('en-US');
  });

  it('stores the new refresh token before the admission check, but not the access token', async () => {
    const { request, session } = await startExpired();
    const before = session();
    sandbox.control.disturb({ path: ADMISSION, drop: true, times: 2 });
    await expect(request()).rejects.toThrow();
    const { refreshToken } = session();
    expect(refreshToken).not.toBe(before.refreshToken);
    // The last write can be that of an earlier test's store.
    const writes = jest.mocked(secureStorage.setItem).mock.calls.map(([, text]) => JSON.parse(text));
    expect(writes).toContainEqual({ accessToken: before.accessToken, refreshToken });
  });

  it.each([
    [413, {}],
    [500, {}],
    [503, { Reason: 'The token has expired' }],
  ])('repeats a write once that "invalid_token" refused under status %i %j', async (status, headers) => {
    const { run, sent, loggedIn, store } = startSession();
    store.dispatch(handleLoginState(await getLogin()));
    await loggedIn();
    const path = '/mobiles/updateCurrentUserLocale';
    const reply = new Reply('{"error":"invalid_token"}', 'application/json', status, headers);
    sandbox.control.disturb({ path, reply });
    expect(await run(() => api.put(path, { language: 'fr-FR' })).result).toBe(true);
    expect(sandbox.control.requests(path)).toHaveLength(2);
    expect(sent(storeTokens)).toHaveLength(2);
  });

  it("runs the admission check against the session's company, not the last one typed", async () => {
    const { request } = await startExpired();
    AuthSession.subdomain = 'mellby';
    expect(await request()).toBe('en-US');
  });
});
