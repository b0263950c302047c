import Constants from 'expo-constants';
import * as ExpoDevice from 'expo-device';
import { Dimensions, NativeModules, Platform } from 'react-native';

import type { Device } from './types';

const isIos = Platform.OS === 'ios';

/** A foldable that was started open is reported as a tablet, but can be folded at any time. */
const isFoldable = () => {
  const { width, height } = Dimensions.get('screen');
  return !isIos && Math.max(width, height) < 1.3 * Math.min(width, height);
};
const isTablet = ExpoDevice.deviceType === ExpoDevice.DeviceType.TABLET && !isFoldable();

/** The height of the status bar's content beside the notch. */
const STATUS_TEXTS_HEIGHT = 30;

/** The host that served the bundle. Expo's `hostUri` is only set with a development client. */
const developerHost = () => {
  const scriptURL: string = NativeModules.SourceCode?.getConstants().scriptURL ?? '';
  return /^https?:\/\/(\[[^\]]+\]|[^:/]+)/.exec(scriptURL)?.[1] ?? 'localhost';
};

// Both come from the window's insets. Until then, assume an iPhone with a home button or Android's usual height.
let statusBarHeight = isIos ? 20 : Constants.statusBarHeight;
let hasNotch = false;

export const device: Device = {
  system: isIos ? 'ios' : 'android',
  isTablet,
  get hasNotch() {
    return hasNotch;
  },
  model: (isIos ? ExpoDevice.modelId : ExpoDevice.modelName) ?? '',
  systemVersion: ExpoDevice.osVersion ?? '',
  apiLevel: ExpoDevice.platformApiLevel,
  developerHost: developerHost(),
  statusBarHeight: safe => (hasNotch && !safe ? STATUS_TEXTS_HEIGHT : statusBarHeight),
  readInsets({ top, right, bottom, left }) {
    // In landscape an iPhone's notch is at a side. While the status bar is hidden, there may be no inset.
    statusBarHeight = (isIos ? Math.max(top, right, left) : top) || statusBarHeight;
    // Never reset, because a view that a full-screen modal covers has no insets.
    hasNotch ||= isIos && !isTablet && bottom > 0;
  },
};
