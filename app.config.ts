import type { ExpoConfig } from 'expo/config';

const config: ExpoConfig = {
  name: 'Orvanta',
  slug: 'orvanta',
  scheme: 'orvanta',
  version: '2.32.0',
  orientation: 'default',
  userInterfaceStyle: 'light',
  platforms: ['ios', 'android', 'web'],
  ios: { bundleIdentifier: 'com.telmarin.orvanta.learning', supportsTablet: true },
  android: { package: 'com.telmarin.orvanta.learning' },
  web: { bundler: 'metro', output: 'single' },
};

export default config;
