const { cpSync } = require('node:fs');
const { join } = require('node:path');

const { CodeGenerator, withDangerousMod, withMainApplication } = require('expo/config-plugins');

const SOURCES = 'app/src/main/java/com/telmarin/orvanta/network';

const copySource = config => {
  const { projectRoot, platformProjectRoot } = config.modRequest;
  cpSync(join(projectRoot, 'plugins/HttpClient.java'), join(platformProjectRoot, SOURCES, 'HttpClient.java'));
  return config;
};

const installClient = config => {
  const { contents } = CodeGenerator.mergeContents({
    src: config.modResults.contents,
    tag: 'http-client',
    anchor: /loadReactNative\(this\)/,
    offset: 0,
    comment: '    //',
    newSrc: '    com.telmarin.orvanta.network.HttpClient.install()',
  });
  config.modResults.contents = contents;
  return config;
};

/** Replaces React Native's HTTP client on Android with `HttpClient.java`. */
module.exports = config =>
  withMainApplication(withDangerousMod(config, ['android', copySource]), installClient);
