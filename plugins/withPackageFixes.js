const { readFileSync, renameSync, writeFileSync } = require('node:fs');
const { dirname, join } = require('node:path');

/**
 * Each change replaces a text that occurs once in the file, by one that isn't part of it. Fixes of an Expo
 * module's native code need its name in `buildFromSource` in package.json if Expo supplies a binary of it.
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
];

const applyFix = ({ package: name, file, changes }) => {
  const path = join(dirname(require.resolve(`${name}/package.json`)), file);
  const source = readFileSync(path, 'utf8');
  const fixed = changes.reduce((text, [from, to]) => {
    if (text.includes(to)) return text;
    const parts = text.split(from);
    if (parts.length !== 2) {
      throw new Error(
        `${path} has changed. Check whether its fix in plugins/withPackageFixes.js is still needed.`,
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
