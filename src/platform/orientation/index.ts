import * as ScreenLock from 'expo-screen-orientation';
import { Dimensions } from 'react-native';

import { orientationOf } from './shared';
import type { Orientation } from './types';

const screenSize = () => {
  const { width, height } = Dimensions.get('screen');
  return { width, height };
};

/** Locking fails on a tablet in split view. */
const warnLockFailed = (error: unknown) => console.warn('The screen could not be locked or unlocked', error);

export const orientation: Orientation = {
  lockPortrait: () => ScreenLock.lockAsync(ScreenLock.OrientationLock.PORTRAIT_UP).catch(warnLockFailed),
  unlock: () => ScreenLock.unlockAsync().catch(warnLockFailed),
  current: () => orientationOf(screenSize()),
  screenSize,
};
