/*
 * Tests what callWithTokenRefresh and callOnce do when a request meets an expired token, a
 * refusal, an outage or a change of user. Each test builds a signed-in store with startSignedIn,
 * decides what the mocked request, token renewal and company lookup answer, then reads the outcome
 * from the saga's result, the stored tokens and the dispatched logOut actions. Fake timers hold
 * the clock still until a test moves it, which makes waiting and expiry exact. AuthSession is
 * shared by all the tests, so a new session starts before each one.
 */
import { ApiClient, isVerdict, RefusedRequest, type SignInAnswer } from '#/core/api/ApiClient';
import { callOnce, callWithTokenRefresh } from '#/core/api/callWithTokenRefresh';
import { storeCompanyInfos } from '#/core/company/companyInfos';
import { clearStore, logOut, storeSubdomain, storeTokens } from '#/core/session/authActions';
import { tokensSelector } from '#/core/session/authenticationSelectors';
import { AuthSession, startNewSession } from '#/core/session/AuthSession';
import { call, takeEvery } from '#/core/store/effects';

import { startStore } from '../../../tests/unit/runningStore';

const OLD = { accessToken: 'old access', refreshToken: 'old refresh' };
const NEW = { accessToken: 'new access', refreshToken: 'new refresh' };
/**
 * The same tokens as NEW, but under the names the token endpoint uses. A test that answers with
 * GRANTED and then finds NEW in the store also proves the conversion.
 */
const GRANTED = { access_token: NEW.accessToken, refresh_token: NEW.refreshToken };
/**
 * Resolves rather than rejects when used as an answer, because sendToServer returns a body holding
 * invalid_token instead of throwing, even under a status other than 200.
 */
const REFUSED = { response: { error: 'invalid_token' }, code: 401 };
const ACCEPTED = { response: 'body', code: 200 };

/**
 * Lets a test decide when a response arrives. The Promise constructor runs its callback at once,
 * so resolve is already the real function when the object is returned.
 */
const deferred = <Value>() => {
  let resolve: (value: Value) => void = () => {};
  const promise = new Promise<Value>(settle => {
    resolve = settle;
  });
  return { promise, resolve };
};

const refreshToken = jest.spyOn(ApiClient, 'refreshToken');
const fetchInfos = jest.spyOn(ApiClient, 'sendWithoutToken');
/**
 * The code under test receives this function as an argument, so it needs no spy on ApiClient.
 * Passing sendWithToken gives the mock its parameter types.
 */
const request = jest.fn(ApiClient.sendWithToken);
/**
 * The access token of each request in sending order, taken from the fourth argument. It shows
 * whose tokens a retry used.
 */
const tokensOfRequests = () => request.mock.calls.map(([, , , { accessToken }]) => accessToken);

const startSignedIn = () => {
  // Ties a new session to every clearStore, so signInAsAnother changes the session as well as the
  // stored tokens.
  const running = startStore([takeEvery(clearStore, () => call(startNewSession))]);
  const { store, run } = running;
  store.dispatch(storeSubdomain('tindral'));
  store.dispatch(storeTokens(OLD));
  // Marks the company information as just stored. Once it is older than a day, a request fetches
  // it first, which would disturb the tests that are not about it.
  store.dispatch(storeCompanyInfos(null, null, null, null, null, null));
  return {
    ...running,
    send: () => run(() => callWithTokenRefresh<unknown>(request, ['GET', '/path'])),
    tokens: () => tokensSelector(store.getState()),
    // Clearing comes first, so nothing of the first learner remains when the new tokens are
    // stored. Neither a subdomain nor company information is stored for the second learner.
    signInAsAnother: () => {
      store.dispatch(clearStore());
      store.dispatch(storeTokens({ accessToken: 'another', refreshToken: 'another' }));
    },
  };
};

beforeEach(() => {
  jest.useFakeTimers();
  for (const mock of [refreshToken, fetchInfos, request]) mock.mockReset();
  // Some tests set is_token_refreshing by hand, and AuthSession outlives a test.
  startNewSession();
});
afterEach(() => jest.useRealTimers());

it('passes tokens and tenant to the request and returns the response body', async () => {
  const { send } = startSignedIn();
  request.mockResolvedValueOnce(ACCEPTED).mockResolvedValueOnce({ response: null, code: 200 });
  expect(await send().result).toBe('body');
  expect(await send().result).toBeNull();
  // The caller gave only a method and a path: the missing body arrives as null, and the tokens and
  // subdomain come from the store.
  expect(request).toHaveBeenCalledWith('GET', '/path', null, OLD, 'tindral');
});

// Both requests go out with the old token and are refused. One of them renews it while the other
// waits, for as long as the renewal takes, and then both are retried with the new token. The last
// 100 ms give the waiting request time to go on.
it.each([100, 10_000])('refreshes tokens once for two concurrent requests, taking %i ms', async duration => {
  const { send, tokens, sent } = startSignedIn();
  const renewal = deferred<SignInAnswer>();
  refreshToken.mockReturnValue(renewal.promise);
  request.mockImplementation(async (_method, _path, _body, { accessToken }) =>
    accessToken === NEW.accessToken ? ACCEPTED : REFUSED,
  );
  const requests = [send(), send()];
  await jest.advanceTimersByTimeAsync(duration);
  renewal.resolve(GRANTED);
  await jest.advanceTimersByTimeAsync(100);

  expect(await Promise.all(requests.map(({ result }) => result))).toEqual(['body', 'body']);
  expect(refreshToken).toHaveBeenCalledTimes(1);
  expect(refreshToken).toHaveBeenCalledWith(OLD.refreshToken, 'tindral', expect.any(Function));
  expect(tokens()).toEqual(NEW);
  expect(sent(logOut)).toEqual([]);
});

// The slow request is refused only after the other one has renewed the tokens. Its refusal
// concerns the old token, so it must be retried with the stored one. A second renewal would spend
// the new refresh token for nothing.
it('does not refresh again for a request that was rejected with the previous token', async () => {
  const { send } = startSignedIn();
  const slow = deferred<typeof REFUSED>();
  request.mockReturnValueOnce(slow.promise).mockResolvedValueOnce(REFUSED).mockResolvedValue(ACCEPTED);
  refreshToken.mockResolvedValue(GRANTED);
  const { result } = send();
  await send().result;
  slow.resolve(REFUSED);
  expect(await result).toBe('body');
  expect(refreshToken).toHaveBeenCalledTimes(1);
});

describe('when the tokens cannot be refreshed', () => {
  // None of these answers passes isGranted: an error object, the error code of a failed admission
  // check, and an access token without a refresh token.
  it.each<[string, SignInAnswer]>([
    ['the server refuses', { error: 'invalid_grant' }],
    ['the company no longer admits the learner', 'NOT_ALLOWED_IP'],
    ['there is no new refresh token', { access_token: 'new access' }],
  ])('signs out because %s', async (_, answer) => {
    const { send, sent } = startSignedIn();
    request.mockResolvedValue(REFUSED);
    refreshToken.mockResolvedValue(answer);
    await expect(send().result).rejects.toThrow('Could not refresh token');
    expect(sent(logOut)).toEqual([logOut()]);
    // If the flag stayed set, later requests would wait for a renewal that is no longer running.
    expect(AuthSession.is_token_refreshing).toBe(false);
  });

  it('signs out when the new tokens are rejected too', async () => {
    const { send, sent } = startSignedIn();
    request.mockResolvedValue(REFUSED);
    refreshToken.mockResolvedValue(GRANTED);
    await expect(send().result).rejects.toThrow('Could not use refresh token');
    // The first attempt and a single retry: a second refusal must not start another round of
    // renewal.
    expect(request).toHaveBeenCalledTimes(2);
    expect(sent(logOut)).toHaveLength(1);
  });

  // The status counts before the body here: under 413 or 500, even invalid_token is no proof that
  // the session has ended.
  it.each([
    [408, 'other'],
    [413, 'other'],
    [413, 'invalid_token'],
    [429, 'other'],
    [500, 'other'],
    [500, 'invalid_token'],
  ])('stays signed in when the retry gets status %i with the error "%s"', async (code, error) => {
    const { send, sent } = startSignedIn();
    request.mockResolvedValueOnce(REFUSED).mockResolvedValue({ response: { error }, code });
    refreshToken.mockResolvedValue(GRANTED);
    await expect(send().result).rejects.toThrow(`Server returned ${code} error`);
    expect(sent(logOut)).toEqual([]);
  });

  it('stays signed in on a network failure', async () => {
    const { send, sent, tokens } = startSignedIn();
    request.mockResolvedValue(REFUSED);
    refreshToken.mockRejectedValue(new TypeError('Network request failed'));
    await expect(send().result).rejects.toThrow('Network request failed');
    expect(sent(logOut)).toEqual([]);
    // The failure says nothing about the old refresh token, so it is kept for a later attempt.
    expect(tokens()).toEqual(OLD);
    expect(AuthSession.is_token_refreshing).toBe(false);
  });
});

// A refusal may concern the token or just the requested path. A second request, to a path open to
// every learner, tells them apart: if it is accepted, the refusal is a verdict on the path; if it
// is refused as well, the user is signed out; if it fails otherwise, the question stays open and
// the session is kept.
describe('when a request is refused with a new token too', () => {
  const FORBIDDEN = { response: { error: 'forbidden' }, code: 403 };
  const LOCALE = '/mobiles/getCurrentUserLocale';

  /** `check` is the response to the request that every learner may make. */
  const refuse = (check: () => Promise<Awaited<ReturnType<typeof request>>>) =>
    request.mockImplementation(async (_method, path) => (path === LOCALE ? check() : FORBIDDEN));

  it.each<[string, () => ReturnType<typeof request>, { isRefused: boolean; signsOut: boolean }]>([
    ['is accepted elsewhere', async () => ACCEPTED, { isRefused: true, signsOut: false }],
    [
      'is accepted elsewhere while another request renews it',
      async () => {
        // Imitates a renewal that another request starts during the check. The accepted check must
        // still count.
        AuthSession.is_token_refreshing = true;
        return ACCEPTED;
      },
      { isRefused: true, signsOut: false },
    ],
    ['is refused elsewhere', async () => FORBIDDEN, { isRefused: false, signsOut: true }],
    ['cannot be checked', () => Promise.reject(new TypeError()), { isRefused: false, signsOut: false }],
    [
      'is not what the check is refused for',
      () => Promise.reject(new RefusedRequest('Closed')),
      { isRefused: false, signsOut: false },
    ],
    [
      'is checked during an outage',
      async () => ({ ...FORBIDDEN, code: 503 }),
      { isRefused: false, signsOut: false },
    ],
  ])('and the token %s', async (_, check, { isRefused, signsOut }) => {
    const { send, sent } = startSignedIn();
    refuse(check);
    refreshToken.mockResolvedValue(GRANTED);
    const error = await send().result.catch((reason: unknown) => reason);
    // Comparing errors with toEqual does not tell their classes apart, so isVerdict is checked
    // separately.
    expect(error).toEqual(new Error(isRefused ? 'forbidden' : 'Could not use refresh token'));
    expect(isVerdict(error)).toBe(isRefused);
    expect(sent(logOut)).toHaveLength(signsOut ? 1 : 0);
  });

  it.each([
    ['is a verdict if another request has renewed the token', NEW, ACCEPTED, true],
    ['is none if the renewal has failed', OLD, ACCEPTED, false],
    ['is none if the new token has expired meanwhile', NEW, REFUSED, false],
  ])('%s', async (_, stored, check, isRefused) => {
    const { store, send, sent } = startSignedIn();
    refuse(async () => check);
    // Makes the request wait for a renewal that seems to belong to another request, so it must
    // never call refreshToken itself.
    AuthSession.is_token_refreshing = true;
    const result = send().result.catch((reason: unknown) => reason);
    await jest.advanceTimersByTimeAsync(1000);
    store.dispatch(storeTokens(stored));
    // The clock stands still between storing the tokens and clearing the flag, so the waiting
    // request finds both changes together.
    AuthSession.is_token_refreshing = false;
    await jest.advanceTimersByTimeAsync(100);
    expect(isVerdict(await result)).toBe(isRefused);
    expect(sent(logOut)).toEqual([]);
    expect(refreshToken).not.toHaveBeenCalled();
  });
});

describe('when another learner has signed in meanwhile', () => {
  it.each<[string, SignInAnswer]>([
    ['granted', GRANTED],
    ['refused', { error: 'invalid_grant' }],
  ])('a token refresh that is %s does not affect them', async (_, answer) => {
    const { send, sent, tokens, signInAsAnother } = startSignedIn();
    const renewal = deferred<SignInAnswer>();
    refreshToken.mockReturnValue(renewal.promise);
    request.mockResolvedValue(REFUSED);
    const { result } = send();
    await jest.advanceTimersByTimeAsync(100);
    signInAsAnother();
    // The mocked refreshToken does not call its onGranted callback, so the test does. The callback
    // must not store a token over those of the learner who has signed in since.
    await refreshToken.mock.lastCall?.[2]?.(NEW.refreshToken);
    renewal.resolve(answer);
    await expect(result).rejects.toThrow('Could not use refresh token');
    expect(tokens()).toEqual({ accessToken: 'another', refreshToken: 'another' });
    expect(sent(logOut)).toEqual([]);
    expect(request).toHaveBeenCalledTimes(1);
  });

  it('a request waiting for a token refresh is not retried with their tokens', async () => {
    const { send, sent, signInAsAnother } = startSignedIn();
    AuthSession.is_token_refreshing = true;
    request.mockResolvedValue(REFUSED);
    const { result } = send();
    // The expectation is attached before the clock moves, so the rejection already has a handler
    // when it happens.
    const failure = expect(result).rejects.toThrow('Could not use refresh token');
    await jest.advanceTimersByTimeAsync(1000);
    signInAsAnother();
    await jest.advanceTimersByTimeAsync(100);
    await failure;
    expect(tokensOfRequests()).toEqual([OLD.accessToken]);
    expect(sent(logOut)).toEqual([]);
  });

  // Even a successful response is withheld, since it holds the previous learner's data.
  it('a late response does not reach the caller', async () => {
    const { send, signInAsAnother } = startSignedIn();
    const reply = deferred<typeof ACCEPTED>();
    request.mockReturnValue(reply.promise);
    const { result } = send();
    signInAsAnother();
    reply.resolve(ACCEPTED);
    await expect(result).rejects.toThrow('Could not use refresh token');
  });
});

// A refresh token works only once, so dropping a renewal halfway would leave the store with a
// spent one. Cancelling therefore stops the retry but not the renewal.
it('keeps the refreshed tokens when the calling saga is cancelled', async () => {
  const { send, tokens } = startSignedIn();
  const renewal = deferred<SignInAnswer>();
  refreshToken.mockReturnValue(renewal.promise);
  request.mockResolvedValue(REFUSED);
  const { cancel } = send();
  await jest.advanceTimersByTimeAsync(100);
  cancel();
  renewal.resolve(GRANTED);
  await jest.advanceTimersByTimeAsync(100);
  expect(tokens()).toEqual(NEW);
  expect(AuthSession.is_token_refreshing).toBe(false);
  expect(request).toHaveBeenCalledTimes(1);
});

it.each([
  [404, {}, true],
  [413, { error: 'too large' }, true],
  [408, { error: 'timeout' }, false],
  [429, { error: 'too many requests' }, false],
  [504, { error: 'timeout' }, false],
])('sends a request answered %i %j once and refreshes no tokens', async (code, response, isRefusal) => {
  const { send } = startSignedIn();
  // A retry would get ACCEPTED and return a body, so the expected error also proves that there was
  // none.
  request.mockResolvedValueOnce({ response, code }).mockResolvedValue(ACCEPTED);
  const error = await send().result.catch((reason: unknown) => reason);
  expect(error).toEqual(new Error(`Server returned ${code} error`));
  expect(isVerdict(error)).toBe(isRefusal);
  expect(refreshToken).not.toHaveBeenCalled();
});

describe('a request that is sent only once', () => {
  it.each<[string, () => ReturnType<typeof request>, unknown]>([
    ['is accepted', async () => ACCEPTED, 'body'],
    ['has an expired token', async () => REFUSED, null],
    ['is refused under status 200', async () => ({ response: { error: 'forbidden' }, code: 200 }), null],
    ['meets a server failure', async () => ({ response: 'body', code: 503 }), null],
    ['gets no response', () => Promise.reject(new TypeError()), null],
  ])('refreshes no tokens if it %s', async (_case, respond, expected) => {
    const { run, sent } = startSignedIn();
    request.mockImplementation(respond);
    expect(await run(() => callOnce(request, '/path')).result).toBe(expected);
    expect(request.mock.calls).toEqual([['GET', '/path', null, OLD, 'tindral']]);
    expect(refreshToken).not.toHaveBeenCalled();
    expect(sent(logOut)).toEqual([]);
  });

  // A change of user is the exception to returning null: the caller must stop instead of carrying
  // on for someone else.
  it.each([ACCEPTED, REFUSED])('fails after a sign-out, whatever arrives: %j', async answer => {
    const { run, signInAsAnother } = startSignedIn();
    const reply = deferred<typeof answer>();
    request.mockReturnValue(reply.promise);
    const { result } = run(() => callOnce(request, '/path'));
    signInAsAnother();
    reply.resolve(answer);
    await expect(result).rejects.toThrow('The user has changed');
  });
});

describe('the company information', () => {
  it.each([[{}], [[]]])('is kept when the server responds with %j', async response => {
    const { store, send } = startSignedIn();
    store.dispatch(storeCompanyInfos(null, { companyId: 42 }, null, null, null, null));
    // 90,000,000 ms is 25 hours, past the one-day limit, so the next request has to fetch the
    // information again.
    jest.setSystemTime(Date.now() + 90_000_000);
    fetchInfos.mockResolvedValue(response);
    await expect(send().result).rejects.toThrow('Could not get company infos');
    expect(store.getState().companyinfos.infos).toEqual({ companyId: 42 });
  });

  it('is fetched first when it is older than a day, and the request fails with it', async () => {
    const { send } = startSignedIn();
    request.mockResolvedValue(ACCEPTED);
    // Exactly one day (86,400,000 ms) still counts as fresh; the extra millisecond below makes it
    // too old. The failed fetch then stops the request, the next one fetches successfully, and the
    // last finds fresh information, which makes two fetches in all.
    jest.setSystemTime(Date.now() + 86_400_000);
    await send().result;
    expect(fetchInfos).not.toHaveBeenCalled();

    jest.setSystemTime(Date.now() + 1);
    fetchInfos
      .mockRejectedValueOnce(new Error('Server error'))
      .mockResolvedValue({ infos: { companyId: '42' } });
    await expect(send().result).rejects.toThrow('Could not get company infos');
    expect(request).toHaveBeenCalledTimes(1);
    expect(await send().result).toBe('body');
    await send().result;
    expect(fetchInfos).toHaveBeenCalledTimes(2);
  });

  it('is not stored after another learner has signed in', async () => {
    const { store, send, signInAsAnother } = startSignedIn();
    jest.setSystemTime(Date.now() + 90_000_000);
    const infos = deferred<unknown>();
    fetchInfos.mockReturnValue(infos.promise);
    const { result } = send();
    signInAsAnother();
    infos.resolve({ infos: { companyId: '42' } });
    await expect(result).rejects.toThrow();
    expect(store.getState().companyinfos.infos).toBeNull();
    expect(request).not.toHaveBeenCalled();
  });
});
