/**
 * Checks what can be checked without Xcode or Android Studio: generates the native projects in a scratch
 * folder, inspects them, runs React Native's codegen, and verifies autolinking.
 */
import { execFileSync } from 'node:child_process';
import { cpSync, existsSync, mkdirSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';

import { IOSConfig } from 'expo/config-plugins';

import config from '../app.config';
import { expo, version } from '../package.json';
import { FIXES } from '../plugins/withPackageFixes';

type Expectation = { file: string; has?: string[]; lacks?: string[] };

const directory = resolve('build/native');

const COPIES = ['package.json', 'app.config.ts', 'tsconfig.json', '.env', 'src/images', 'plugins'];

const MANIFEST = 'android/app/src/main/AndroidManifest.xml';
const STYLES = 'android/app/src/main/res/values/styles.xml';
const SOURCES = 'android/app/src/main/java';
const APP_SOURCES = `${SOURCES}/${config.android?.package?.replaceAll('.', '/')}`;
const GRADLE = 'android/app/build.gradle';
const ROOT_GRADLE = 'android/build.gradle';
const GRADLE_PROPERTIES = 'android/gradle.properties';
const IOS_SOURCES = `ios/${IOSConfig.XcodeUtils.sanitizedName(config.name)}`;
const INFO_PLIST = `${IOS_SOURCES}/Info.plist`;
const APP_DELEGATE = `${IOS_SOURCES}/AppDelegate.swift`;

const blocked = (permission: string) => `android.permission.${permission}" tools:node="remove"`;
const optional = (feature: string) => `android.hardware.${feature}" android:required="false"`;
const networkConfig = (sourceSet: string) =>
  `android/app/src/${sourceSet}/res/xml/network_security_config.xml`;

const always: Expectation[] = [
  {
    file: MANIFEST,
    has: [
      'android.permission.CAMERA',
      'android:scheme="orvanta"',
      '@xml/network_security_config',
      '|navigation|fontScale|fontWeightAdjustment"',
      ...['camera', 'camera.autofocus', 'microphone', 'screen.portrait'].map(optional),
      ...['READ_CALENDAR', 'WRITE_CALENDAR', 'SYSTEM_ALERT_WINDOW'].map(blocked),
    ],
  },
  { file: STYLES, has: ['android:forceDarkAllowed', 'android:useBoundsForWidth'] },
  { file: `${APP_SOURCES}/MainActivity.kt`, has: ['setIntent(intent)', 'onHostDestroy()'] },
  {
    file: `${APP_SOURCES}/MainApplication.kt`,
    has: ['HttpClient.install()', 'MODE_NIGHT_NO', 'fixFindShadowNode'],
  },
  { file: `${SOURCES}/com/telmarin/orvanta/network/HttpClient.java`, has: ['isOneShot', 'pingInterval'] },
  { file: networkConfig('main'), has: ['>127.0.0.1<'], lacks: ['base-config'] },
  { file: networkConfig('debug'), has: ['<base-config cleartextTrafficPermitted="true"'] },
  {
    file: GRADLE,
    has: [
      `applicationId '${config.android?.package}'`,
      `versionName "${version}"`,
      'BundleHermesCTask',
      'window:1.2.0',
    ],
  },
  { file: ROOT_GRADLE, has: ['it.compileSdk = rootProject.ext.compileSdkVersion'] },
  { file: APP_DELEGATE, has: ['URLCache.shared.diskCapacity'] },
  { file: GRADLE_PROPERTIES, has: ['org.gradle.jvmargs=-Xmx4096m'], lacks: ['-Xmx2048m'] },
  {
    file: INFO_PLIST,
    has: [
      'CFBundleLocalizations',
      ...['fr', 'zh-Hans', 'pt-PT'].map(language => `<string>${language}</string>`),
      'NSCameraUsageDescription',
      'NSCalendarsWriteOnlyAccessUsageDescription',
      'UIApplicationSceneManifest',
      '<string>orvanta</string>',
    ],
    lacks: ['NSCalendarsFullAccess', 'NSReminders'],
  },
];

const pushSetup = {
  android: [{ file: GRADLE, text: 'com.google.gms.google-services' }],
  ios: [
    { file: APP_DELEGATE, text: 'FirebaseApp.configure()' },
    { file: INFO_PLIST, text: 'remote-notification' },
  ],
};
type Platform = keyof typeof pushSetup;

const pushFiles: Record<Platform, [name: string, content: string]> = {
  android: ['google-services.json', '{}'],
  ios: ['GoogleService-Info.plist', '<plist version="1.0"><dict></dict></plist>'],
};

const run = (command: string, args: string[], cwd = directory) =>
  execFileSync(command, args, {
    cwd,
    encoding: 'utf8',
    env: { ...process.env, CI: '1', GOOGLE_SERVICES_JSON: undefined, GOOGLE_SERVICES_PLIST: undefined },
  });

const check = ({ file, has = [], lacks = [] }: Expectation) => {
  const content = readFileSync(join(directory, file), 'utf8');
  const problems = [
    ...has.filter(text => !content.includes(text)).map(text => `lacks ${text}`),
    ...lacks.filter(text => content.includes(text)).map(text => `must not contain ${text}`),
  ];
  if (problems.length > 0) throw new Error(`${file} ${problems.join(', ')}`);
};

/** Generates both projects with a Firebase config file for one platform only. */
const checkProjects = (pushPlatform: Platform) => {
  rmSync(directory, { recursive: true, force: true });
  mkdirSync(join(directory, 'src'), { recursive: true });
  for (const path of COPIES) cpSync(path, join(directory, path), { recursive: true });
  symlinkSync(resolve('node_modules'), join(directory, 'node_modules'));
  const [name, content] = pushFiles[pushPlatform];
  writeFileSync(join(directory, name), content);

  run('npx', ['expo', 'prebuild', '--no-install', '--platform', 'all']);

  always.forEach(check);
  for (const [platform, setup] of Object.entries(pushSetup)) {
    for (const { file, text } of setup) {
      check(platform === pushPlatform ? { file, has: [text] } : { file, lacks: [text] });
    }
  }
};

/** Where packages keep the binaries that Expo uses instead of their sources. */
const BINARIES = { ios: 'prebuilds', android: 'local-maven-repo' };

const checkPackageFixes = () => {
  for (const { package: name, file } of FIXES) {
    for (const [platform, binaries] of Object.entries(BINARIES)) {
      const hasBinary = file.startsWith(`${platform}/`) && existsSync(join('node_modules', name, binaries));
      if (hasBinary && !expo.autolinking.buildFromSource.includes(name)) {
        throw new Error(`The fix of ${name} has no effect until package.json lists it in buildFromSource.`);
      }
    }
  }
};

/** `--forceOutputPath` keeps codegen from writing into node_modules. */
const checkCodegen = () => {
  const script = 'node_modules/react-native/scripts/generate-codegen-artifacts.js';
  const output = join(directory, 'codegen');
  run(
    'node',
    [script, '--path', '.', '--targetPlatform', 'all', '--outputPath', output, '--forceOutputPath'],
    '.',
  );
};

/** The command exits with 0 even when it finds duplicates. */
const checkAutolinking = () => {
  const report = run('npx', ['expo-modules-autolinking', 'verify', '--json'], '.');
  const { duplicates }: { duplicates: { name: string }[] } = JSON.parse(report);
  if (duplicates.length > 0) {
    throw new Error(
      `Native modules installed more than once: ${duplicates.map(({ name }) => name).join(', ')}`,
    );
  }
};

checkPackageFixes();
checkProjects('android');
checkProjects('ios');
checkCodegen();
checkAutolinking();
