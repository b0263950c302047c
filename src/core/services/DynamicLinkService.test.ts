import { CrashReporter } from '#/core/services/CrashReporter';
import { DynamicLinkService } from '#/core/services/DynamicLinkService';
import { loginByToken, storeTokens } from '#/core/session/authActions';
import { device } from '#/platform/device';
import { links } from '#/platform/links';

import { startStore } from '../../../tests/unit/runningStore';

const DEEP_LINK = 'https://tindral.example.com/mobileauth?token=a%2Fb';
const carrying = (link: string) => `orvanta://open?link=${encodeURIComponent(link)}`;

const captureMessage = jest.spyOn(CrashReporter, 'captureMessage').mockImplementation();

const listen = () => {
  const unsubscribe = jest.fn();
  const subscribe = jest.spyOn(links, 'subscribe').mockReturnValue(unsubscribe);
  DynamicLinkService.addDynamicLinkListener();
  return { receive: (url: string) => subscribe.mock.lastCall?.[0](url), unsubscribe };
};

beforeEach(() => captureMessage.mockClear());

it('extracts the deep link from the launch URL', async () => {
  const initialUrl = jest.spyOn(links, 'initialUrl').mockResolvedValue(carrying(DEEP_LINK));
  expect(await DynamicLinkService.getInitialLink()).toEqual({
    pathname: '/mobileauth',
    query: { token: 'a/b' },
  });
  for (const url of [null, 'orvanta://open', 'not an address', carrying('neither')]) {
    initialUrl.mockResolvedValue(url);
    expect(await DynamicLinkService.getInitialLink()).toBeUndefined();
  }
});

it("signs in with a link's token, unless a learner is already signed in", () => {
  const { store, sent } = startStore();
  const { receive, unsubscribe } = listen();
  receive(carrying('https://tindral.example.com/mobileauth?token='));
  receive(DEEP_LINK);
  expect(sent(loginByToken)).toEqual([]);
  receive(carrying(DEEP_LINK));
  expect(sent(loginByToken)).toEqual([loginByToken('a/b')]);

  store.dispatch(storeTokens({ accessToken: 'access', refreshToken: 'refresh' }));
  receive(carrying(DEEP_LINK));
  expect(sent(loginByToken)).toHaveLength(1);
  expect(captureMessage).toHaveBeenCalledTimes(1);

  DynamicLinkService.removeDynamicLinkListener();
  DynamicLinkService.removeDynamicLinkListener();
  expect(unsubscribe).toHaveBeenCalledTimes(1);
});

it('accepts a bare deep link on Android', () => {
  const { sent } = startStore();
  const system = jest.replaceProperty(device, 'system', 'android');
  listen().receive(DEEP_LINK);
  system.restore();
  expect(sent(loginByToken)).toHaveLength(1);
});

it('reports an unhandled link without its token', () => {
  listen().receive(carrying('https://tindral.example.com/mobileauth/?token=secret&from=mail'));
  expect(captureMessage).toHaveBeenCalledWith(
    'Dynamic Link | (onLinkReceived) callHandler does not exist. >> {"pathname":"/mobileauth/","query":{"from":"mail"}} <<',
  );
});

it('survives a link whose path is a member of Object.prototype', () => {
  const { receive } = listen();
  for (const path of ['__proto__', 'constructor']) receive(carrying(`a:${path}`));
  expect(captureMessage).toHaveBeenCalledTimes(2);
});
