const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// Env variables are inlined into the bundle, so builds with different values must not share a cache.
config.cacheVersion = JSON.stringify(
  Object.entries(process.env)
    .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
    .sort(),
);

// In development, Expo would watch .env.local, and let its values override those set on the command line.
config.watcher.additionalExts = [];

// Inline requires: a module is evaluated on first use, not at launch.
config.transformer.getTransformOptions = async () => ({ transform: { inlineRequires: true } });

module.exports = config;
