const { withPlugins } = require('expo/config-plugins');

/**
 * Sets Firebase up on each platform that has a `googleServicesFile`. Firebase's own plugin fails unless both
 * have one, so its changes to a platform without the file are dropped.
 */
module.exports = config => {
  const unchangedMods = ['ios', 'android']
    .filter(platform => !config[platform]?.googleServicesFile)
    .map(platform => [platform, { ...config.mods?.[platform] }]);
  const result = withPlugins(config, ['@react-native-firebase/app']);
  return { ...result, mods: { ...result.mods, ...Object.fromEntries(unchangedMods) } };
};
