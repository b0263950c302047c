import { settings } from '#/core/config/settings';

const buildConfig = {
  name: 'orvanta',
  displayName: 'Orvanta',
  /** The distribution channel. */
  environment: settings.channel,
  displayVersion: '2.32.0',
  intervalVersion: '2.32.0',
  bundle: 'com.telmarin.orvanta.learning',
  restrictedVersion: settings.restricted,
  enableRemoteNotifications: true,
  /** The companies whose settings screen offers to test crash reporting. */
  crashTestSubdomains: ['qev', 'dorran'],
};

type BuildConfig = typeof buildConfig;

const isBuildSetting = (name: string): name is keyof BuildConfig => Object.hasOwn(buildConfig, name);

/** Returns false for an unknown setting. */
export function getSetting<Name extends keyof BuildConfig>(name: Name): BuildConfig[Name];
export function getSetting(name: string): BuildConfig[keyof BuildConfig];
export function getSetting(name: string): BuildConfig[keyof BuildConfig] {
  return isBuildSetting(name) && buildConfig[name];
}
