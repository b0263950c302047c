const { mkdirSync, writeFileSync } = require('node:fs');
const { join } = require('node:path');

const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins');

const LOOPBACK_ONLY = `<domain-config cleartextTrafficPermitted="true">
    <domain includeSubdomains="false">127.0.0.1</domain>
  </domain-config>`;

const ANY_HOST = '<base-config cleartextTrafficPermitted="true" />';

// A network security config overrides `usesCleartextTraffic`, so debug builds need their own to reach Metro
// and the sandbox.
const rulesBySourceSet = { main: LOOPBACK_ONLY, debug: ANY_HOST, debugOptimized: ANY_HOST };

const writeConfigs = config => {
  for (const [sourceSet, rules] of Object.entries(rulesBySourceSet)) {
    const directory = join(config.modRequest.platformProjectRoot, 'app/src', sourceSet, 'res/xml');
    mkdirSync(directory, { recursive: true });
    writeFileSync(
      join(directory, 'network_security_config.xml'),
      `<?xml version="1.0" encoding="utf-8"?>\n<network-security-config>\n  ${rules}\n</network-security-config>\n`,
    );
  }
  return config;
};

const referenceConfig = config => {
  const application = AndroidConfig.Manifest.getMainApplicationOrThrow(config.modResults);
  application.$['android:networkSecurityConfig'] = '@xml/network_security_config';
  return config;
};

/** Allows plain HTTP to 127.0.0.1 in Android releases, where a local server plays offline SCORM packages. */
module.exports = config =>
  withAndroidManifest(withDangerousMod(config, ['android', writeConfigs]), referenceConfig);
