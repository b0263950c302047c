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
};

type BuildConfig = typeof buildConfig;

const isBuildSetting = (name: string): name is keyof BuildConfig => Object.hasOwn(buildConfig, name);

/** Returns false for an unknown setting. */
export function getSetting<Name extends keyof BuildConfig>(name: Name): BuildConfig[Name];
export function getSetting(name: string): string | boolean;
export function getSetting(name: string): string | boolean {
  return isBuildSetting(name) && buildConfig[name];
}
