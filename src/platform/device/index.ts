import Constants from 'expo-constants';
import * as ExpoDevice from 'expo-device';
import { NativeModules, Platform, StatusBar } from 'react-native';

import type { Device } from './types';

const isIos = Platform.OS === 'ios';
const isTablet = ExpoDevice.deviceType === ExpoDevice.DeviceType.TABLET;

/** The height of the status bar's content beside the notch. */
const STATUS_TEXTS_HEIGHT = 30;

/** The host that served the bundle. Expo's `hostUri` is only set with a development client. */
const developerHost = () => {
  const scriptURL: string = NativeModules.SourceCode?.getConstants().scriptURL ?? '';
  return /^https?:\/\/(\[[^\]]+\]|[^:/]+)/.exec(scriptURL)?.[1] ?? 'localhost';
};

// On iOS, both come from the window's insets. Until then, assume an iPhone with a home button.
let iosStatusBarHeight = 20;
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
  statusBarHeight(safe) {
    // This module can load before there is a window, so don't rely on the height reported then.
    if (!isIos) return StatusBar.currentHeight || Constants.statusBarHeight;
    return hasNotch && !safe ? STATUS_TEXTS_HEIGHT : iosStatusBarHeight;
  },
  readInsets({ top, right, bottom, left }) {
    // In landscape the notch is at a side. Without a notch, all three are 0 while the status bar is hidden.
    iosStatusBarHeight = Math.max(top, right, left) || iosStatusBarHeight;
    // Never reset, because a view that a full-screen modal covers has no insets.
    hasNotch ||= isIos && !isTablet && bottom > 0;
  },
};
