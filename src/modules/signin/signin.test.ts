import { ApiClient, RefusedRequest } from '#/core/api/ApiClient';
import { getEnvSettings } from '#/core/config/envSettings';
import { i18n } from '#/core/i18n/i18n';
import { AuthSession } from '#/core/session/AuthSession';

import { requestPasswordReset, sendCompanyReminder } from './credentialReminders';
import { exchangeToken, readToken } from './oneTimeToken';
import { getRefusalMessage } from './signInRefusal';
import { readTokens } from './singleSignOn';
import { readTwoFactorCode } from './twoFactorCode';

const send = jest.spyOn(ApiClient, 'sendWithoutToken');
const serversAsked = () => send.mock.calls.map(([, , , , server]) => server);

beforeEach(() => {
  send.mockReset();
  Object.assign(AuthSession, { subdomain: 'tindral', front_url: 'https://campus.example', server: 'ovh' });
});

it.each([
  [{ error: 'invalid_grant', reason: 'user_suspended' }, i18n.t('login_errors.wrong_credentials')],
  [
    { reason: 'failed_login_attempt_left', attemptsRemaining: 2 },
    i18n.t('login_errors.login_attempts', { number: 2 }),
  ],
  ['CREDIT_EXCEEDED', i18n.t('login_errors.max_users_limit_reached')],
  ['EXPIRED_SURF_ADMIN', i18n.t('login_errors.expired_plan')],
  ['SOMETHING_NEW', i18n.t('something_went_wrong')],
  ['constructor', i18n.t('something_went_wrong')],
  ['', i18n.t('something_went_wrong')],
  [null, i18n.t('something_went_wrong')],
])('formats the rejection %j', (answer, message) => {
  expect(getRefusalMessage(answer)).toBe(message);
});

it("shows the caller's message for an unknown rejection", () => {
  const reject = (code: string) => getRefusalMessage(code, 'login_errors.cannot_connect');
  expect(reject('SOMETHING_NEW')).toBe('You are not allowed to log in');
  expect(reject('ACTIVE_EXCEEDED')).toBe(i18n.t('login_errors.max_users_limit_reached'));
});

it.each([
  ['token=a=b&c', 'a=b&c'],
  [`https://open.example/?link=${encodeURIComponent('https://a.example/mobileauth?token=abc')}`, 'abc'],
  ['https://a.example/mobileauth?token=abc', ''],
  ['https://open.example/?link=nonsense', ''],
  ['a word', ''],
  ['', ''],
])('parses the code "%s" to the token "%s"', (text, token) => {
  expect(readToken(text)).toBe(token);
});

it.each([
  '246810',
  ' 246 810\n',
  'Your code: 246-810 (valid for 10 minutes)',
  '٢٤٦٨١٠',
  '۲۴۶۸۱۰',
  '２４６８１０',
])('reads the two-factor code in "%s"', text => expect(readTwoFactorCode(text)).toBe('246810'));

it('looks a token up on the second server only when the first does not know it', async () => {
  const tokens = { access_token: 'a', refresh_token: 'r' };
  send.mockResolvedValueOnce({}).mockResolvedValueOnce(tokens);
  expect(await exchangeToken('a/b')).toEqual({ tokens, server: 'ovh' });
  expect(send.mock.calls[0]?.[1]).toBe('/mobiles/getQrCodeUserInfos/a%2Fb?customDomainFirst=1');
  send.mockRejectedValueOnce(new TypeError('Network request failed'));
  await expect(exchangeToken('c')).rejects.toThrow();
  expect(serversAsked()).toEqual(['aws', 'ovh', 'aws']);
});

describe('the tokens of a single sign-on', () => {
  const tokens = { access_token: 'a', refresh_token: 'r%' };
  const fragment = encodeURIComponent(JSON.stringify(tokens));
  const { FRONT_DOMAIN } = getEnvSettings('production', 'ovh');

  it.each(['campus.example', `tindral.${FRONT_DOMAIN}`])('are taken from %s', host => {
    expect(readTokens(`https://${host}/SigninSaml#${fragment}`)).toEqual(tokens);
  });

  it.each([
    `http://campus.example/#${fragment}`,
    `https://provider.example/#${fragment}`,
    `https://campus.example.evil.example/#${fragment}`,
    `https://evil${FRONT_DOMAIN}/#${fragment}`,
    `https://campus.example/#${encodeURIComponent('{"access_token":"a"}')}`,
    'https://campus.example/#%',
    'https://campus.example/#top',
    'about:blank',
  ])('are not taken from %s', url => {
    expect(readTokens(url)).toBeUndefined();
  });
});

it('sends a reminder for a company on the second server', async () => {
  send.mockResolvedValueOnce([]).mockResolvedValueOnce({ 1: 'mellby' });
  expect(await sendCompanyReminder('a+b&c')).toBe(true);
  expect(send.mock.calls[0]?.[1]).toBe('/users/sendSubDomainRemindMail?username=a%2Bb%26c');
  expect(serversAsked()).toEqual(['aws', 'ovh']);
  send.mockResolvedValue(false);
  expect(await sendCompanyReminder('nobody')).toBe(false);
});

it("doesn't reveal whether a password reset was rejected", async () => {
  send.mockRejectedValueOnce(new RefusedRequest('Unknown user'));
  await expect(requestPasswordReset('nobody')).resolves.toBeUndefined();
  expect(serversAsked()).toEqual(['ovh']);
  send.mockRejectedValueOnce(new TypeError('Network request failed'));
  await expect(requestPasswordReset('learner')).rejects.toThrow();
});
