const { readFileSync, renameSync, writeFileSync } = require('node:fs');

const { withDangerousMod } = require('expo/config-plugins');

/** Expo's own fixes of these crashes came with SDK 58. */
const FIXES = {
  ios: {
    // On iOS 27.1, asking a picked file for a live photo closes the app. Ask only if live photos are wanted.
    file: 'expo-image-picker/ios/MediaHandler.swift',
    from: 'if itemProvider.canLoadObject(ofClass: PHLivePhoto.self) && options.mediaTypes.contains(.livePhotos)',
    to: 'if options.mediaTypes.contains(.livePhotos) && itemProvider.canLoadObject(ofClass: PHLivePhoto.self)',
  },
  android: {
    // Some Galaxy A32 and Motorola phones lack this method, so any video closed the app. Takes effect because
    // package.json has expo-video built from source.
    file: 'expo-video/android/src/main/java/expo/modules/video/utils/PictureInPictureUtils.kt',
    from: '      paramsBuilder.setAutoEnterEnabled(autoEnterPiP)',
    to: '      runCatching { paramsBuilder.setAutoEnterEnabled(autoEnterPiP) }',
  },
};

const applyFix = ({ file, from, to }) => {
  const path = require.resolve(file);
  const source = readFileSync(path, 'utf8');
  if (source.includes(to)) return;
  if (!source.includes(from)) {
    throw new Error(
      `${path} has changed. Check whether its fix in plugins/withPackageFixes.js is still needed.`,
    );
  }
  // Replace the file, because it may be hard-linked to other projects.
  writeFileSync(`${path}.new`, source.replace(from, to));
  renameSync(`${path}.new`, path);
};

/** Fixes the native code of packages in node_modules. Installing them again undoes it. */
module.exports = config =>
  Object.entries(FIXES).reduce(
    (result, [platform, fix]) =>
      withDangerousMod(result, [
        platform,
        mod => {
          applyFix(fix);
          return mod;
        },
      ]),
    config,
  );
