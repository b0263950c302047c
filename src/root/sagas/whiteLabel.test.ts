import { ApiClient } from '#/core/api/ApiClient';
import { appCustomization } from '#/core/config/appCustomization';
import { AuthSession } from '#/core/session/AuthSession';
import { loadFont } from '#/kit/theme/fonts';
import { loadCompanyAuthInfos } from '#/root/sagas/company';
import { getAuthorizationByToken } from '#/root/sagas/tokenLogin';

import { startStore } from '../../../tests/unit/runningStore';

jest.mock('#/kit/theme/fonts', () => ({ loadFont: jest.fn() }));

const answer = jest.spyOn(ApiClient, 'sendWithoutToken');
jest.spyOn(ApiClient, 'canConnect').mockImplementation(async tokens => tokens);

beforeAll(() => {
  jest.replaceProperty(appCustomization, 'app', {
    ...appCustomization.app,
    whiteLabel: true,
    subdomain: 'tindral',
    server: 'ovh',
  });
});
afterEach(() => jest.useRealTimers());

it('fetches its company, and times out waiting for its font', async () => {
  jest.useFakeTimers();
  const { store, run } = startStore();
  const infos = {
    code: 200,
    subdomain: 'tindral',
    message: ['sso'],
    customization: { activated: true, font: 'lato' },
  };
  answer.mockResolvedValue(infos);
  jest.mocked(loadFont).mockReturnValue(new Promise(() => {}));
  const { result } = run(() => loadCompanyAuthInfos());
  await jest.advanceTimersByTimeAsync(2999);
  expect(AuthSession.subdomain).toBeNull();
  await jest.advanceTimersByTimeAsync(1);
  expect(await result).toBe(infos);
  expect(answer).toHaveBeenCalledWith(
    'GET',
    '/mobiles/getCompanyAuthInfos/tindral?customDomainFirst=1',
    null,
    null,
    'ovh',
  );
  expect(AuthSession).toMatchObject({ subdomain: 'tindral', allowed_auths: ['sso'] });
  expect(store.getState().customization.font).toBe('lato');
});

it.each([
  ['tindral', 'access'],
  ['mellby', undefined],
])('handles a link from %s with the token "%s"', async (subdomain, accessToken) => {
  answer.mockResolvedValue({ access_token: 'access', refresh_token: 'refresh', subdomain });
  const { run } = startStore();
  expect((await run(() => getAuthorizationByToken('token')).result)?.accessToken).toBe(accessToken);
});
