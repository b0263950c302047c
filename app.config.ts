import { existsSync } from 'node:fs';

import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  withAndroidManifest,
  withAndroidStyles,
  withGradleProperties,
} from 'expo/config-plugins';

const NAME = 'Orvanta';

/** iOS shows these when it asks for a permission. */
const CAMERA = `${NAME} uses the camera to scan sign-in codes and to take photos and videos that you share.`;
const MICROPHONE = `${NAME} uses the microphone to record the sound of your videos.`;
const PHOTOS = `${NAME} opens your photos and videos so that you can choose which to share.`;
const SAVE_PHOTOS = `${NAME} saves photos, videos and documents to your library when you ask for it.`;
const CALENDAR = `${NAME} adds the sessions that you choose to your calendar.`;
const TRACKING = `Your answer decides whether the web pages that ${NAME} opens may recognise you elsewhere.`;

const NOTIFICATION_ICON = 'ic_stat_ac_unit';

/** Firebase config files, supplied by the deployer. A platform without its file builds without push. */
const pushFiles = {
  ios: process.env.GOOGLE_SERVICES_PLIST ?? './GoogleService-Info.plist',
  android: process.env.GOOGLE_SERVICES_JSON ?? './google-services.json',
};
const hasPush = { ios: existsSync(pushFiles.ios), android: existsSync(pushFiles.android) };

/** Optional: the OTA update server, and the domain for universal links and app links. */
const updatesUrl = process.env.UPDATES_URL;
const linkDomain = process.env.LINK_DOMAIN;

/** The app's languages by iOS's codes. Its own controls, such as the text menu, use no other. */
const IOS_LANGUAGES =
  'en fr zh-Hans es ar pt-PT ru ja de it nl th pl bg cs el ko tr vi sr-Latn pt-BR uk'.split(' ');

const GRADLE_PROPERTIES = {
  // AsyncStorage's default is 6 MB.
  AsyncStorage_db_size_in_MB: '512',
  // With the template's 2 GB, release builds can run out of memory.
  'org.gradle.jvmargs': '-Xmx4096m -XX:MaxMetaspaceSize=1024m',
};

const withBuildProperties = (config: ExpoConfig) =>
  withGradleProperties(config, properties => {
    for (const [name, value] of Object.entries(GRADLE_PROPERTIES)) {
      AndroidConfig.BuildProperties.updateAndroidBuildProperty(properties.modResults, name, value);
    }
    return properties;
  });

/** The icon of the push notifications that Android shows while the app is in the background. */
const withPushIcon = (config: ExpoConfig) =>
  withAndroidManifest(config, manifest => {
    AndroidConfig.Manifest.addMetaDataItemToMainApplication(
      AndroidConfig.Manifest.getMainApplicationOrThrow(manifest.modResults),
      'com.google.firebase.messaging.default_notification_icon',
      `@drawable/${NOTIFICATION_ICON}`,
      'resource',
    );
    return manifest;
  });

/** Link schemes that web pages may use. `canOpenURL` is false for any scheme not declared here. */
const PAGE_LINK_SCHEMES = ['mailto', 'tel', 'sms'];

const withPageLinks = (config: ExpoConfig) =>
  withAndroidManifest(config, manifest => {
    const intent = PAGE_LINK_SCHEMES.map(scheme => ({
      action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
      data: [{ $: { 'android:scheme': scheme } }],
    }));
    const { queries } = manifest.modResults.manifest;
    queries[0] = { ...queries[0], intent: [...(queries[0]?.intent ?? []), ...intent] };
    return manifest;
  });

/** React Native follows these changes. Otherwise Android would restart the activity, which loses the open screen. */
const HANDLED_CHANGES = ['navigation', 'fontScale', 'fontWeightAdjustment'];

const withoutRestarts = (config: ExpoConfig) =>
  withAndroidManifest(config, manifest => {
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(manifest.modResults);
    activity['android:configChanges'] = [activity['android:configChanges'], ...HANDLED_CHANGES].join('|');
    return manifest;
  });

/**
 * Google Play would hide the app from devices without these. Permissions imply the first three, and an upright
 * scanner page that comes with `expo-camera` implies the last.
 */
const OPTIONAL_FEATURES = ['camera', 'camera.autofocus', 'microphone', 'screen.portrait'].map(
  name => `android.hardware.${name}`,
);

const withOptionalFeatures = (config: ExpoConfig) =>
  withAndroidManifest(config, manifest => {
    const { manifest: root } = manifest.modResults;
    root['uses-feature'] = [
      ...(root['uses-feature'] ?? []).filter(({ $ }) => !OPTIONAL_FEATURES.includes($['android:name'])),
      ...OPTIONAL_FEATURES.map(name => ({
        $: { 'android:name': name, 'android:required': 'false' as const },
      })),
    ];
    return manifest;
  });

const THEME_VALUES = [
  // Some makers' dark mode recolours apps that don't refuse it.
  { name: 'android:forceDarkAllowed', value: 'false' },
  // Android 15 breaks lines by the bounds of their glyphs, which React Native doesn't measure. The last word
  // of a text could wrap onto a line that has no room.
  { name: 'android:useBoundsForWidth', value: 'false', targetApi: '35' },
];

const withThemeValues = (config: ExpoConfig) =>
  withAndroidStyles(config, styles => {
    const parent = AndroidConfig.Styles.getAppThemeGroup();
    for (const item of THEME_VALUES) {
      AndroidConfig.Styles.assignStylesValue(styles.modResults, { add: true, parent, ...item });
    }
    return styles;
  });

const config: ExpoConfig = {
  name: NAME,
  slug: 'orvanta',
  scheme: 'orvanta',
  orientation: 'default',
  userInterfaceStyle: 'light',
  platforms: ['ios', 'android', 'web'],
  icon: './src/images/app/icon.png',
  ...(updatesUrl && { updates: { url: updatesUrl }, runtimeVersion: { policy: 'appVersion' } }),
  ios: {
    bundleIdentifier: 'com.telmarin.orvanta.learning',
    supportsTablet: true,
    requireFullScreen: true,
    // Only exempt encryption: HTTPS, the keychain and hashes.
    config: { usesNonExemptEncryption: false },
    ...(linkDomain && { associatedDomains: [`applinks:${linkDomain}`] }),
    infoPlist: {
      CFBundleLocalizations: IOS_LANGUAGES,
      LSApplicationQueriesSchemes: PAGE_LINK_SCHEMES,
      ...(hasPush.ios && { UIBackgroundModes: ['remote-notification'] }),
    },
    ...(hasPush.ios && {
      googleServicesFile: pushFiles.ios,
      // Release signing replaces this value.
      entitlements: { 'aps-environment': 'development' },
    }),
  },
  android: {
    package: 'com.telmarin.orvanta.learning',
    adaptiveIcon: {
      foregroundImage: './src/images/app/adaptive-icon.png',
      monochromeImage: './src/images/app/adaptive-icon-monochrome.png',
      backgroundColor: '#0f4c81',
    },
    ...(hasPush.android && { googleServicesFile: pushFiles.android }),
    ...(linkDomain && {
      intentFilters: [
        {
          action: 'VIEW',
          autoVerify: true,
          data: [{ scheme: 'https', host: linkDomain }],
          category: ['BROWSABLE', 'DEFAULT'],
        },
      ],
    }),
    blockedPermissions: [
      // The system's "add event" dialog needs no calendar permission.
      'android.permission.READ_CALENDAR',
      'android.permission.WRITE_CALENDAR',
      // Debug builds declare this one again in their own manifest.
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.SCHEDULE_EXACT_ALARM',
      'android.permission.ACCESS_NOTIFICATION_POLICY',
      'com.google.android.gms.permission.AD_ID',
    ],
  },
  web: { bundler: 'metro', output: 'single', favicon: './src/images/app/favicon.png' },
  plugins: [
    ['expo-camera', { cameraPermission: CAMERA, microphonePermission: MICROPHONE }],
    [
      'expo-image-picker',
      { photosPermission: PHOTOS, cameraPermission: CAMERA, microphonePermission: MICROPHONE },
    ],
    [
      'expo-media-library',
      {
        photosPermission: PHOTOS,
        savePhotosPermission: SAVE_PHOTOS,
        preventAutomaticLimitedAccessAlert: true,
        granularPermissions: [],
      },
    ],
    [
      'expo-calendar',
      {
        calendarPermission: CALENDAR,
        writeOnlyCalendarPermission: CALENDAR,
        writeOnlyAccess: true,
        remindersPermission: false,
      },
    ],
    ['expo-tracking-transparency', { userTrackingPermission: TRACKING }],
    ['expo-secure-store', { faceIDPermission: false }],
    ['expo-status-bar', { style: 'dark' }],
    [
      'expo-splash-screen',
      { backgroundColor: '#ffffff', image: './src/images/app/splash-logo.png', imageWidth: 200 },
    ],
    [
      'react-native-notify-kit',
      {
        android: {
          icons: [{ type: 'small', name: NOTIFICATION_ICON, path: './src/images/app/notification-icon.png' }],
        },
      },
    ],
    [
      'expo-build-properties',
      {
        ios: {
          enableSceneSupport: true,
          useFrameworks: 'static',
          forceStaticLinking: ['RNFBApp', 'RNFBMessaging'],
        },
      },
    ],
    './plugins/withFirebase',
    './plugins/withLoopbackCleartext',
    './plugins/withHttpClient',
    './plugins/withInsertions',
    './plugins/withPackageFixes',
  ],
};

const ANDROID_CHANGES = [
  withBuildProperties,
  withPushIcon,
  withPageLinks,
  withoutRestarts,
  withOptionalFeatures,
  withThemeValues,
];

export default ANDROID_CHANGES.reduce((result, withChange) => withChange(result), config);
