const { readFileSync, renameSync, writeFileSync } = require('node:fs');

const { withDangerousMod } = require('expo/config-plugins');

const IS_LIVE_PHOTO = 'itemProvider.canLoadObject(ofClass: PHLivePhoto.self)';
const WANTS_LIVE_PHOTOS = 'options.mediaTypes.contains(.livePhotos)';

const swapConditions = config => {
  const file = require.resolve('expo-image-picker/ios/MediaHandler.swift');
  const source = readFileSync(file, 'utf8');
  const result = source.replace(
    `${IS_LIVE_PHOTO} && ${WANTS_LIVE_PHOTOS}`,
    `${WANTS_LIVE_PHOTOS} && ${IS_LIVE_PHOTO}`,
  );
  if (!result.includes(`${WANTS_LIVE_PHOTOS} && ${IS_LIVE_PHOTO}`)) {
    throw new Error(`${file} has changed. Check whether plugins/withPhotoPicker.js is still needed.`);
  }
  if (result !== source) {
    // Package managers may share the file with other projects through hard links.
    writeFileSync(`${file}.new`, result);
    renameSync(`${file}.new`, file);
  }
  return config;
};

/**
 * On iOS 27.1, choosing a photo or video closes the app, because expo-image-picker asks each file for a live photo.
 * This lets it ask only if live photos are wanted, which they never are. SDK 58 no longer needs it.
 */
module.exports = config => withDangerousMod(config, ['ios', swapConditions]);
