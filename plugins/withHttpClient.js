const { cpSync } = require('node:fs');
const { join } = require('node:path');

const { withDangerousMod } = require('expo/config-plugins');

const SOURCES = 'app/src/main/java/com/telmarin/orvanta/network';

const copySource = config => {
  const { projectRoot, platformProjectRoot } = config.modRequest;
  cpSync(join(projectRoot, 'plugins/HttpClient.java'), join(platformProjectRoot, SOURCES, 'HttpClient.java'));
  return config;
};

/** Adds `HttpClient.java` to the Android project. `withInsertions` installs it. */
module.exports = config => withDangerousMod(config, ['android', copySource]);
