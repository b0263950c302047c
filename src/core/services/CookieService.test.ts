import type * as CookieServiceModule from './CookieService';

const mockClearAll = jest.fn();
const mockDevice = { system: 'ios', systemVersion: '' };

jest.mock('#/platform/cookies', () => ({ cookies: { clearAll: () => mockClearAll() } }));
jest.mock('#/platform/device', () => ({ device: mockDevice }));

const clearOn = async (system: string, systemVersion: string) => {
  Object.assign(mockDevice, { system, systemVersion });
  jest.resetModules();
  const { CookieService } = jest.requireActual<typeof CookieServiceModule>('./CookieService');
  await new Promise<void>(resolve => CookieService.clearCookies(resolve));
  return mockClearAll.mock.calls.length;
};

beforeEach(() => mockClearAll.mockReset().mockResolvedValue(undefined));

it.each([
  ['ios', '11.4', 0],
  ['ios', '12.0', 1],
  ['android', '9', 1],
])('on %s %s clears cookies %s times, then continues', async (system, version, times) => {
  expect(await clearOn(system, version)).toBe(times);
});

it('continues when clearing cookies fails', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  mockClearAll.mockRejectedValue(new Error('Store is locked'));
  expect(await clearOn('ios', '18.1')).toBe(1);
  expect(warn).toHaveBeenCalled();
});

it('can be called without a callback', () => {
  const attach = jest.spyOn(Promise.prototype, 'finally');
  mockDevice.system = 'android';
  jest.resetModules();
  jest.requireActual<typeof CookieServiceModule>('./CookieService').CookieService.clearCookies();
  // Hermes calls whatever it gets.
  expect(attach).toHaveBeenCalledWith(expect.any(Function));
});
