import Constants from 'expo-constants';
import * as ExpoDevice from 'expo-device';
import { NativeModules, Platform, StatusBar } from 'react-native';

import type { Device } from './types';

const model = (Platform.OS === 'ios' ? ExpoDevice.modelId : ExpoDevice.modelName) ?? '';

/** Models with a home button released after the first one without (2017). */
const HOME_BUTTON_MODELS = [
  'iPhone10,1',
  'iPhone10,2',
  'iPhone10,4',
  'iPhone10,5',
  'iPhone12,8',
  'iPhone14,6',
];

const hasNotch = Number(/^iPhone(\d+),/.exec(model)?.[1] ?? 0) >= 10 && !HOME_BUTTON_MODELS.includes(model);

/** The height of the status bar's content beside the notch. */
const STATUS_TEXTS_HEIGHT = 30;

/** The host that served the bundle. Expo's `hostUri` is only set with a development client. */
const developerHost = () => {
  const scriptURL: string = NativeModules.SourceCode?.getConstants().scriptURL ?? '';
  return /^https?:\/\/(\[[^\]]+\]|[^:/]+)/.exec(scriptURL)?.[1] ?? 'localhost';
};

export const device: Device = {
  system: Platform.OS === 'ios' ? 'ios' : 'android',
  isTablet: ExpoDevice.deviceType === ExpoDevice.DeviceType.TABLET,
  hasNotch,
  model,
  systemVersion: ExpoDevice.osVersion ?? '',
  apiLevel: ExpoDevice.platformApiLevel,
  developerHost: developerHost(),
  statusBarHeight(safe) {
    // This module can load before there is a window, so don't rely on the height reported then.
    if (Platform.OS === 'android') return StatusBar.currentHeight || Constants.statusBarHeight;
    return hasNotch && !safe ? STATUS_TEXTS_HEIGHT : Constants.statusBarHeight;
  },
};
