import * as ScreenLock from 'expo-screen-orientation';
import { Dimensions } from 'react-native';

import type { Orientation } from './orientation.types';

const screenSize = () => {
  const { width, height } = Dimensions.get('screen');
  return { width, height };
};

const current = () => {
  const { width, height } = screenSize();
  return width >= height ? 'landscape' : 'portrait';
};

export const orientation: Orientation = {
  lockPortrait: () => ScreenLock.lockAsync(ScreenLock.OrientationLock.PORTRAIT_UP),
  unlock: () => ScreenLock.unlockAsync(),
  current,
  screenSize,
  subscribe(listener) {
    const subscription = Dimensions.addEventListener('change', () => listener(current()));
    return () => subscription.remove();
  },
};
