/*
 * Checks how env variables turn into settings, by loading the config modules afresh for each case.
 * Every test goes through build, which sets the variables, loads the modules, restores the
 * environment and returns all their exports in one object. The cases cover the fallbacks, the
 * local host, the web app URL, white labelling and missing values.
 */
import { version } from '../../../package.json';

import type * as AppCustomizationModule from './appCustomization';
import type * as AddressesModule from './baseUrls';
import type * as BuildSettingsModule from './buildSettings';
import type * as DebugConfigModule from './debugConfig';
import type * as EnvSettingsModule from './envSettings';
import type * as SettingsModule from './settings';

/** Loads the config with these env variables on top of the committed defaults. */
const build = (variables: Record<string, string> = {}) => {
  // A copy, since process.env itself is changed on the next line.
  const variablesBefore = { ...process.env };
  Object.assign(process.env, variables);
  // The config reads its variables while it loads, so the cached modules must go after the
  // variables are set and before they are required. The modules required below then share one
  // settings instance.
  jest.resetModules();
  const modules = {
    ...jest.requireActual<typeof SettingsModule>('./settings'),
    ...jest.requireActual<typeof AddressesModule>('./baseUrls'),
    ...jest.requireActual<typeof AppCustomizationModule>('./appCustomization'),
    ...jest.requireActual<typeof BuildSettingsModule>('./buildSettings'),
    ...jest.requireActual<typeof DebugConfigModule>('./debugConfig'),
    ...jest.requireActual<typeof EnvSettingsModule>('./envSettings'),
  };
  // Assigning the old values can't remove a variable that didn't exist before, so the new ones are
  // deleted first.
  Object.keys(variables).forEach(name => delete process.env[name]);
  Object.assign(process.env, variablesBefore);
  return modules;
};

const local = { EXPO_PUBLIC_ENV: 'local', EXPO_PUBLIC_LOCAL_IP: '192.168.1.20' };

it('has complete settings for every environment', () => {
  const { getEnvSettings } = build();
  const tables = {
    local: getEnvSettings('local'),
    development: getEnvSettings('development'),
    preproduction: getEnvSettings('preproduction'),
    aws: getEnvSettings('production', 'aws'),
    ovh: getEnvSettings('production', 'ovh'),
  };
  // Any falsy value counts as missing, so a key of 0 or NaN would be listed too.
  const missing = Object.entries(tables).flatMap(([name, table]) =>
    Object.entries(table).flatMap(([key, value]) => (value ? [] : [`${name} ${key}`])),
  );
  expect(missing).toEqual(['local SQS_TIME_URL']);
  // Five different URLs show that no table reads another's variable.
  expect(new Set(Object.values(tables).map(table => table.MW_URL)).size).toBe(5);
  // ovh takes the Pusher key from aws, and OPENTOKKEY must have become a number.
  expect(tables.ovh).toMatchObject({ PUSHER_APP_KEY: tables.aws.PUSHER_APP_KEY, OPENTOKKEY: 73186254 });
});

it('falls back to production, to "aws" and to the build\'s server', () => {
  const { getEnvSettings, envSettings } = build({ EXPO_PUBLIC_SERVER: 'ovh' });
  // toBe compares identity, which works because getEnvSettings returns the table itself and not a
  // copy.
  expect(envSettings).toBe(getEnvSettings('production', 'ovh'));
  expect(getEnvSettings('production', null)).toBe(envSettings);
  expect(getEnvSettings('production', '')).toBe(envSettings);
  // "gcp" is not empty, so it doesn't fall back to the build's "ovh" but counts as "aws".
  expect(getEnvSettings('staging', 'gcp')).toBe(getEnvSettings('production', 'aws'));
  expect(build({ EXPO_PUBLIC_ENV: 'staging' }).debugConfig.ENV).toBe('production');
});

it('points every local URL at one host', () => {
  const { settings, debugConfig, envSettings, getFrontUrl, getStorageUrl } = build(local);
  expect(debugConfig).toMatchObject({ ENV: 'local', LOCAL_IP: '192.168.1.20' });
  expect(envSettings).toMatchObject({
    MW_URL: 'http://192.168.1.20:1080',
    SOCKET_IO_HOST: 'http://192.168.1.20',
    SOCKET_IO_PORT: '3000',
  });
  // The first two come from the local overrides, the third puts the bucket in the path, and the
  // last ignores the subdomain.
  const urls = [
    settings.addressEchoUrl,
    settings.staticFilesUrl,
    getStorageUrl('scorm'),
    getFrontUrl('', 'a'),
  ];
  urls.forEach(url => expect(url).toMatch(/^http:\/\/192\.168\.1\.20:1080\//));
  // Without EXPO_PUBLIC_LOCAL_IP the host comes from the device module, which gives localhost
  // here.
  const { settings: served } = build({ EXPO_PUBLIC_ENV: 'local' });
  expect(served.environments.local.MW_URL).toBe('http://localhost:1080');
});

it.each([
  ['production', 'https://own.example.com', 'https://own.example.com'],
  ['production', null, 'https://acme.learn.test'],
  ['preproduction', '', 'https://acme.learn.test'],
  ['development', 'https://own.example.com', 'https://dev.learn.test'],
  ['local', 'https://own.example.com', 'https://learn.test'],
])('builds the web app URL in %s with the stored URL %s', (env, stored, expected) => {
  // For "development" the computed name is EXPO_PUBLIC_DEVELOPMENT_FRONT_DOMAIN. It works here
  // because the name is only used to set the variable.
  const { getFrontUrl } = build({
    EXPO_PUBLIC_ENV: env,
    [`EXPO_PUBLIC_${env.toUpperCase()}_FRONT_DOMAIN`]: 'learn.test',
  });
  expect(getFrontUrl(stored, 'acme')).toBe(expected);
});

it('locks the build to one company through an env variable', () => {
  const { appCustomization } = build({
    EXPO_PUBLIC_WHITE_LABEL_SUBDOMAIN: 'acme',
    EXPO_PUBLIC_SERVER: 'ovh',
  });
  expect(appCustomization.app).toEqual({
    playground: false,
    whiteLabel: true,
    subdomain: 'acme',
    server: 'ovh',
  });
  // A build without variables also shows that the previous one left nothing behind.
  expect(build().appCustomization.app).toMatchObject({ whiteLabel: false, subdomain: '', server: 'aws' });
});

it('names a missing setting without breaking the others', () => {
  const { envSettings, requireSetting } = build({
    EXPO_PUBLIC_BOX_TOKEN: '',
    EXPO_PUBLIC_OPENTOKKEY: '',
    EXPO_PUBLIC_PUSHER_ENCRYPTED: 'false',
  });
  // An empty OPENTOKKEY becomes 0, which counts as missing, whereas a PUSHER_ENCRYPTED of false is
  // a real value.
  expect(() => requireSetting(envSettings, 'BOX_TOKEN')).toThrow('"BOX_TOKEN" is missing');
  expect(() => requireSetting(envSettings, 'OPENTOKKEY')).toThrow('"OPENTOKKEY" is missing');
  expect(requireSetting(envSettings, 'PUSHER_ENCRYPTED')).toBe(false);
  expect(requireSetting(envSettings, 'APP_NAME')).toBe('fennick-app');
});

it('returns false for an unknown build setting', () => {
  const { getSetting } = build({ EXPO_PUBLIC_RESTRICTED: 'true' });
  // "toString" exists on every object's prototype, so it shows that only own properties count.
  expect(['restrictedVersion', 'environment', 'unknown', 'toString'].map(getSetting)).toEqual([
    true,
    'store',
    false,
    false,
  ]);
});

it("reports the build's version", () => {
  // The version is written by hand in buildSettings, so it has to change together with
  // package.json.
  expect(build().getSetting('displayVersion')).toBe(version);
});
