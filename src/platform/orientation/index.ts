import * as ScreenLock from 'expo-screen-orientation';
import { Dimensions } from 'react-native';

import { device } from '#/platform/device';

import { orientationOf } from './shared';
import type { Orientation } from './types';

const { OrientationLock } = ScreenLock;

const screenSize = () => {
  const { width, height } = Dimensions.get('screen');
  return { width, height };
};

/** Locking fails on a tablet in split view. */
const warnLockFailed = (error: unknown) => console.warn('The screen could not be locked or unlocked', error);

const isIpad = device.system === 'ios' && device.isTablet;
let isLocked = false;

/** `unlockAsync` allows all orientations but upside down, in which iPads are used too. */
const unlockIpad = async () => {
  if (!isLocked) return;
  isLocked = false;
  try {
    await ScreenLock.lockAsync(OrientationLock.ALL);
  } catch {
    // The package takes an iPad without a home button for an iPhone, which can't be used upside down.
    if (!isLocked) await ScreenLock.unlockAsync();
  }
};

export const orientation: Orientation = {
  lockPortrait: () => {
    isLocked = true;
    return ScreenLock.lockAsync(OrientationLock.PORTRAIT_UP).catch(warnLockFailed);
  },
  unlock: () => (isIpad ? unlockIpad() : ScreenLock.unlockAsync()).catch(warnLockFailed),
  current: () => orientationOf(screenSize()),
  screenSize,
};
