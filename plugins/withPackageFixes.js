const { readFileSync, renameSync, writeFileSync } = require('node:fs');
const { dirname, join } = require('node:path');

/**
 * Each change is a pair: the original text, which must occur once in the file, and its replacement. A file that
 * contains the replacement counts as fixed. After editing a fix, run npm ci to get the original file back.
 * Where Expo supplies a package's native code as a binary, also list the package in `buildFromSource` in package.json.
 */
const FIXES = [
  {
    // On iOS 27.1, asking a picked file for a live photo closes the app. Ask only if live photos are wanted.
    package: 'expo-image-picker',
    file: 'ios/MediaHandler.swift',
    changes: [
      [
        'if itemProvider.canLoadObject(ofClass: PHLivePhoto.self) && options.mediaTypes.contains(.livePhotos)',
        'if options.mediaTypes.contains(.livePhotos) && itemProvider.canLoadObject(ofClass: PHLivePhoto.self)',
      ],
    ],
  },
  {
    // Some Galaxy A32 and Motorola phones lack this method, so any video closed the app.
    package: 'expo-video',
    file: 'android/src/main/java/expo/modules/video/utils/PictureInPictureUtils.kt',
    changes: [
      [
        '      paramsBuilder.setAutoEnterEnabled(autoEnterPiP)',
        '      runCatching { paramsBuilder.setAutoEnterEnabled(autoEnterPiP) }',
      ],
    ],
  },
  {
    // On Android, videos kept playing when headphones were unplugged, through the loudspeaker.
    package: 'expo-video',
    file: 'android/src/main/java/expo/modules/video/player/VideoPlayer.kt',
    changes: [
      [
        '      setLooper(context.mainLooper)',
        `      setLooper(context.mainLooper)
      setHandleAudioBecomingNoisy(true)`,
      ],
    ],
  },
  {
    // On iOS 27, a video that appears together with its screen has no controls.
    package: 'expo-video',
    file: 'ios/VideoView.swift',
    changes: [
      [
        'beginAppearanceTransition(self.window != nil, animated: true)',
        `beginAppearanceTransition(self.window != nil, animated: true)
    playerViewController.endAppearanceTransition()`,
      ],
    ],
  },
  {
    // `currentDate()` blocks the app until the sound is loaded. Only live streams need it.
    package: 'expo-audio',
    file: 'ios/AudioPlayer.swift',
    changes: [
      [
        'guard let currentDate = ref.currentItem?.currentDate()',
        'guard isLoaded, isLive, let currentDate = ref.currentItem?.currentDate()',
      ],
    ],
  },
  {
    // After an uncaught error, Android's app stayed blank until it was closed. Let it close by itself, as
    // React Native does. This file handles the error in builds without an update server, the next one in those with it.
    package: 'expo-updates',
    file: 'android/src/main/java/expo/modules/updates/DisabledUpdatesController.kt',
    changes: [
      [
        'override fun onReactInstanceException(exception: java.lang.Exception) {}',
        'override fun onReactInstanceException(exception: java.lang.Exception) { throw exception }',
      ],
    ],
  },
  {
    package: 'expo-updates',
    file: 'android/src/main/java/expo/modules/updates/errorrecovery/ErrorRecovery.kt',
    changes: [
      [
        'if (shouldHandleReactInstanceException) {',
        'if (!shouldHandleReactInstanceException) throw exception else {',
      ],
    ],
  },
  {
    // Each turn of an iPhone's wheel reloaded its rows, and a touch at that moment closed the app.
    package: '@react-native-picker/picker',
    file: 'ios/RNCPickerComponentView.mm',
    changes: [
      [
        '    picker.items = items;',
        `    if ([picker.items isEqualToArray:items]) {
        picker.selectedIndex = newProps.selectedIndex;
        [super updateProps:props oldProps:oldProps];
        return;
    }
    picker.items = items;`,
      ],
    ],
  },
  {
    // Many web pages keep their sign-in in local storage or IndexedDB, which outlived the learner's sign-out.
    // Removing all types of data would wait for open pages.
    package: '@preeternal/react-native-cookie-manager',
    file: 'ios/CookieStoreAccess.swift',
    changes: [
      [
        'ofTypes: [WKWebsiteDataTypeCookies],',
        'ofTypes: [WKWebsiteDataTypeCookies, WKWebsiteDataTypeLocalStorage, WKWebsiteDataTypeIndexedDBDatabases],',
      ],
    ],
  },
  {
    // The same on Android, which could deadlock on any other thread.
    package: '@preeternal/react-native-cookie-manager',
    file: 'android/src/main/java/com/preeternal/reactnativecookiemanager/CookieManagerModule.kt',
    changes: [
      [
        'cookieManager.removeAllCookies {',
        `reactApplicationContext.runOnUiQueueThread { android.webkit.WebStorage.getInstance().deleteAllData() }
      cookieManager.removeAllCookies {`,
      ],
    ],
  },
  {
    // The responses that iOS stores, such as the photos of private talks, also outlived the sign-out.
    package: '@preeternal/react-native-cookie-manager',
    file: 'ios/CookieStoreAccess.swift',
    changes: [
      [
        '      storage.cookies?.forEach { storage.deleteCookie($0) }',
        `      storage.cookies?.forEach { storage.deleteCookie($0) }
      URLCache.shared.removeAllCachedResponses()`,
      ],
    ],
  },
  {
    // iPhones reuse the native views of a hidden page, with their gestures, for the page above it. So a swipe back in
    // a quiz removed the training below, unseen. Covered pages are taken out of the window anyway.
    package: '@react-navigation/stack',
    file: 'lib/module/views/Stack/CardA11yWrapper.js',
    changes: [["Platform.OS !== 'web' && isHidden", "Platform.OS === 'android' && isHidden"]],
  },
  {
    // If an iPhone was turned while a screen closed, the page below ended beside its place, by the old width.
    package: '@react-navigation/stack',
    file: 'lib/module/views/Stack/CardStack.js',
    changes: [
      [
        'props.descriptors === state.descriptors) {',
        'props.descriptors === state.descriptors && state.scenes[0]?.__memo[0] === state.layout) {',
      ],
    ],
  },
];

const applyFix = ({ package: name, file, changes }) => {
  const path = join(dirname(require.resolve(`${name}/package.json`)), file);
  const source = readFileSync(path, 'utf8');
  const fixed = changes.reduce((text, [from, to]) => {
    if (text.includes(to)) return text;
    const parts = text.split(from);
    if (parts.length !== 2) {
      throw new Error(
        `${path} has changed. Run npm ci. If that doesn't help, check whether plugins/withPackageFixes.js still needs to fix it.`,
      );
    }
    return parts.join(to);
  }, source);
  if (fixed === source) return;
  // Replace the file, because it may be hard-linked to other projects. Other commands may be doing the same.
  const copy = `${path}.${process.pid}`;
  writeFileSync(copy, fixed);
  renameSync(copy, path);
};

/** Fixes packages in node_modules whenever Expo or Jest starts, because installing them undoes it. */
module.exports = config => {
  FIXES.forEach(applyFix);
  return config;
};
module.exports.FIXES = FIXES;
