import { ApiClient, isGranted, isVerdict, RefusedRequest } from '#/core/api/ApiClient';
import { AuthSession } from '#/core/session/AuthSession';

import { Reply, textReply } from '../../../sandbox/http/reply';
import { PASSWORD, signIn, startTestSandbox } from '../../../tests/unit/sandbox';

const platform = startTestSandbox();

beforeEach(() => {
  AuthSession.subdomain = 'tindral';
});

describe('an authenticated request', () => {
  it.each([
    [403, true],
    [429, false],
    [503, false],
  ])('treats status %i with a reason as a verdict: %s', async (status, expected) => {
    const reply = new Reply('{}', 'application/json', status, { Reason: 'Closed' });
    platform.control.disturb({ path: '/mobiles', reply });
    const tokens = { accessToken: 'access', refreshToken: null };
    const response = ApiClient.sendWithToken('GET', '/mobiles/getCurrentUserLocale', null, tokens, 'tindral');
    const error = await response.catch((reason: unknown) => reason);
    expect(error).toEqual(new Error('Closed'));
    expect(isVerdict(error)).toBe(expected);
  });

  it.each(['..', '%2E.', '.\t.', 'a\\..\\..'])(
    'is not sent if an id holds %j to reach another endpoint',
    async id => {
      const path = `/mobiles/x/${id}/getCurrentUserLocale`;
      const response = ApiClient.sendWithToken('GET', path, null, await signIn(), 'tindral');
      await expect(response).rejects.toThrow('The request path is not valid');
    },
  );

  it('returns the response and its status, even when the token is rejected', async () => {
    const tokens = await signIn();
    const readLocale = () =>
      ApiClient.sendWithToken('GET', '/mobiles/getCurrentUserLocale', null, tokens, 'tindral');
    expect(await readLocale()).toEqual({ response: 'en-US', code: 200 });
    platform.control.expireTokens();
    expect(await readLocale()).toMatchObject({ response: { error: 'invalid_token' }, code: 401 });
    platform.control.disturb({ path: '/mobiles', reply: textReply('') });
    expect(await readLocale()).toEqual({ response: null, code: 200 });
    platform.control.disturb({
      path: '/mobiles',
      reply: new Reply('<h1>Bad gateway</h1>', 'text/html', 502),
    });
    await expect(readLocale()).rejects.toThrow(/JSON/);
  });

  it("sends PUT bodies url-encoded, and fails with the server's reason", async () => {
    const put = (body: string) =>
      signIn().then(tokens =>
        ApiClient.sendWithToken('PUT', '/users/ChoosePassword/putNewPassword', body, tokens, 'tindral'),
      );
    await expect(put(`passwordexpired=false&password=${PASSWORD}`)).rejects.toEqual(
      new RefusedRequest('Same paswword'),
    );
    expect(await put('passwordexpired=false&password=Welcome%262027')).toEqual({ response: true, code: 200 });
  });
});

describe('an unauthenticated request', () => {
  it('distinguishes a rejection from a network failure', async () => {
    const ask = () => ApiClient.sendWithoutToken('GET', '/mobiles/getCompanyAuthInfos/tindral');
    expect(await ask()).toMatchObject({ code: 200, subdomain: 'tindral' });
    platform.control.disturb({
      path: '/mobiles',
      reply: new Reply('{"error":"closed"}', 'application/json'),
    });
    await expect(ask()).rejects.toEqual(new RefusedRequest('closed'));
    platform.control.disturb({ path: '/mobiles', drop: true });
    await expect(ask()).rejects.not.toBeInstanceOf(RefusedRequest);
  });

  it("goes to the given server, or to the build's default", async () => {
    const ask = (server?: 'aws' | 'ovh' | null) =>
      ApiClient.sendWithoutToken('GET', '/mobiles/getCompanyAuthInfos/mellby', null, null, server);
    expect(await ask('ovh')).toMatchObject({ code: 200 });
    expect(await ask(null)).toMatchObject({ code: 201 });
  });
});

describe('signing in', () => {
  it("returns the tokens once admitted, otherwise the server's rejection", async () => {
    expect(await ApiClient.getAuthenticationToken('learner', PASSWORD, 'tindral')).toMatchObject({
      access_token: expect.any(String),
      refresh_token: expect.any(String),
    });
    expect(platform.control.requests('/companyplans/canConnect/127.0.0.1')).toHaveLength(1);
    expect(await ApiClient.getAuthenticationToken('learner', 'wrong', 'tindral')).toMatchObject({
      reason: 'failed_login_attempt_left',
      attemptsRemaining: 4,
    });
    expect(await ApiClient.getAuthenticationToken('blocked.ip', PASSWORD, 'tindral')).toBe('NOT_ALLOWED_IP');
  });

  it('shows what a rate-limited response says', async () => {
    const disturb = (path: string, body: string) =>
      platform.control.disturb({ path, reply: new Reply(body, 'application/json', 429) });
    const answer = () => ApiClient.getAuthenticationToken('learner', PASSWORD, 'tindral');
    disturb('/oauth/token', '{"reason":"failed_login_attempt_limit_reached"}');
    expect(await answer()).toEqual({ reason: 'failed_login_attempt_limit_reached' });
    disturb('/companyplans/canConnect', '"ACTIVE_EXCEEDED"');
    expect(await answer()).toBe('ACTIVE_EXCEEDED');
  });

  it("checks the two-factor code on the company's server", async () => {
    AuthSession.subdomain = 'mellby';
    const answerTo = (code: string) =>
      ApiClient.getTwoAuthToken('twofactor', PASSWORD, code, 'mellby', 'ovh');
    expect(await answerTo('246810')).toMatchObject({ access_token: expect.any(String) });
    expect(await answerTo('000000')).toBe('invalid_code');
    expect(await answerTo('24/6810?')).toBe('invalid_code');
    expect(platform.control.requests('/users/isTwoAuthValid/24%2F6810%3F')).toHaveLength(1);
  });

  it('does not blame the two-factor code for a server failure', async () => {
    platform.control.disturb({
      path: '/users/isTwoAuthValid',
      reply: new Reply('{}', 'application/json', 503),
    });
    await expect(
      ApiClient.getTwoAuthToken('twofactor', PASSWORD, '246810', 'mellby', 'ovh'),
    ).rejects.toThrow();
  });

  it.each([
    ['is replaced by a portal page', { reply: textReply('<a href="../../login">Hotel</a>') }],
    ['returns no IP address', { reply: textReply('cafe:') }],
    ['fails', { drop: true }],
    ['answers nothing', { reply: textReply('') }],
    ['is down', { reply: new Reply('Service unavailable', 'text/plain', 503) }],
  ])('runs the admission check without an IP address when the echo service %s', async (_, disturbance) => {
    platform.control.disturb({ path: '/address', ...disturbance });
    expect(await ApiClient.getAuthenticationToken('learner', PASSWORD, 'tindral')).toHaveProperty(
      'access_token',
    );
    expect(platform.control.requests('/companyplans/').at(-1)?.path).toBe('/companyplans/canConnect/');
  });

  it.each(['2001:db8::1', '::ffff:192.0.2.1'])(
    'runs the admission check with the address %s',
    async address => {
      platform.control.disturb({ path: '/address', reply: textReply(`${address}\n`) });
      await ApiClient.getAuthenticationToken('learner', PASSWORD, 'tindral');
      expect(platform.control.requests('/companyplans/')[0]?.path).toBe(
        `/companyplans/canConnect/${address}`,
      );
    },
  );

  it("runs the admission check against the tokens' company", async () => {
    const tokens = await ApiClient.getAuthenticationToken('learner', PASSWORD, 'tindral');
    if (!isGranted(tokens)) throw new Error('Not signed in');
    AuthSession.subdomain = 'mellby';
    expect(await ApiClient.canConnect({ ...tokens, subdomain: 'tindral' }, 'aws')).toHaveProperty(
      'access_token',
    );
  });
});
