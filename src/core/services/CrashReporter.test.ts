import { appCustomization } from '#/core/config/appCustomization';
import { getSetting } from '#/core/config/buildSettings';
import { settings } from '#/core/config/settings';
import { analytics } from '#/platform/analytics';
import { crashReports } from '#/platform/crashReports';
import { updates } from '#/platform/updates';

import { Analytics } from './Analytics';
import { CrashReporter } from './CrashReporter';

jest.mock('#/platform/analytics', () => ({
  analytics: { start: jest.fn(), logEvent: jest.fn(), setUser: jest.fn() },
}));
jest.mock('#/platform/crashReports', () => ({
  crashReports: { start: jest.fn(), setRelease: jest.fn(), addBreadcrumb: jest.fn(), setUser: jest.fn() },
}));
jest.mock('#/platform/updates', () => ({ updates: { installedUpdate: jest.fn() } }));
jest.mock('#/core/config/buildSettings', () => ({ getSetting: jest.fn() }));

const buildSettings = {
  environment: 'store',
  name: 'orvanta',
  bundle: 'test.orvanta',
  displayVersion: '2.32.0',
};

const start = async (changes: Partial<Record<string, string | boolean>> = {}) => {
  const build: Partial<Record<string, string | boolean>> = {
    ...buildSettings,
    intervalVersion: '2.32.1',
    ...changes,
  };
  jest.mocked(getSetting).mockImplementation((name: string) => build[name] ?? false);
  CrashReporter.init();
  Analytics.init();
  await new Promise(process.nextTick);
};

beforeEach(() => {
  jest.clearAllMocks();
  jest.mocked(updates.installedUpdate).mockResolvedValue(null);
});

it('drops events before init', () => {
  Analytics.logEvent('Login');
  expect(analytics.logEvent).not.toHaveBeenCalled();
});

it('tags crash reports with the build and the customer', async () => {
  await start();
  expect(crashReports.start).toHaveBeenLastCalledWith(
    expect.objectContaining({
      environment: 'production',
      extras: { customer: 'orvanta', internal_version: '2.32.1' },
    }),
  );
  jest.replaceProperty(appCustomization, 'app', {
    ...appCustomization.app,
    whiteLabel: true,
    subdomain: 'acme',
  });
  await start({ environment: 'beta' });
  jest.restoreAllMocks();
  expect(crashReports.start).toHaveBeenLastCalledWith(
    expect.objectContaining({
      environment: 'beta',
      extras: { customer: 'acme', internal_version: '2.32.1' },
    }),
  );
});

it('has an analytics key for the stores and one for other channels', async () => {
  jest.replaceProperty(settings, 'analyticsStoreKey', 'store key');
  jest.replaceProperty(settings, 'analyticsKey', 'other key');
  await start();
  await start({ environment: 'beta' });
  jest.restoreAllMocks();
  const keys = jest.mocked(analytics.start).mock.calls.map(([{ key }]) => key);
  expect(keys).toEqual(['store key', 'other key']);
});

it('sets the release only when running an OTA update', async () => {
  await start();
  expect(crashReports.setRelease).not.toHaveBeenCalled();
  jest.mocked(updates.installedUpdate).mockResolvedValue({ id: 'update' });
  await start();
  await start({ restrictedVersion: true });
  expect(jest.mocked(crashReports.setRelease).mock.calls).toEqual([
    ['ota-test.orvanta-2.32.0'],
    ['ota-test.orvanta-restricted-2.32.0'],
  ]);
});

it.each([
  [undefined, {}],
  [
    {
      trainingId: 3,
      stepId: 9,
      title: 'Intro',
      headerRight: () => null,
      validate: () => null,
      message: 'Dear Ann',
    },
    { trainingId: 3, stepId: 9 },
  ],
  [
    {
      url: 'https://learn.test/step/3?access_token=SECRET',
      question: 'Ready?',
      pages: [{ uri: 'file:///a#SECRET' }],
    },
    { url: 'https://learn.test/step/3', question: 'Ready?', pages: [{ uri: 'file:///a' }] },
  ],
  [{ pendingSignature: { salt: 'SECRET', sessionId: 5 } }, { pendingSignature: { sessionId: 5 } }],
])('reports navigation without private data: %j', async (params, reported) => {
  await start();
  const before = { ...params };
  CrashReporter.captureNavigationBreadcrumb({ routeName: 'Step', params });
  Analytics.logNavigationEvent({ routeName: 'Step', params });
  expect(crashReports.addBreadcrumb).toHaveBeenCalledWith({
    category: 'navigation',
    message: 'User navigated to Step',
    data: reported,
  });
  expect(analytics.logEvent).toHaveBeenCalledWith('NavigateToStep', {
    ...reported,
    whitemark: false,
    intervalVersion: '2.32.1',
  });
  expect({ ...params }).toEqual(before);
});

it("identifies the user with strings, and doesn't mutate event properties", () => {
  CrashReporter.setUserContext(42, 'ann', 'acme');
  expect(crashReports.setUser).toHaveBeenCalledWith({ id: '42', username: 'ann', subdomain: 'acme' });
  Analytics.setUser(42, 'ann', 'acme');
  expect(analytics.setUser).toHaveBeenCalledWith('42', { username: 'ann', subdomain: 'acme' });
  expect(() => Analytics.logEvent('Login', Object.freeze({ method: 'sso' }))).not.toThrow();
});
