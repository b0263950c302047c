import * as ScreenLock from 'expo-screen-orientation';
import { Dimensions } from 'react-native';

import { orientationOf } from './shared';
import type { Orientation } from './types';

const screenSize = () => {
  const { width, height } = Dimensions.get('screen');
  return { width, height };
};

/** A tablet that shows two applications side by side refuses to be locked. */
const tellRefusal = (error: unknown) => console.warn('The screen could not be locked or unlocked', error);

export const orientation: Orientation = {
  lockPortrait: () => ScreenLock.lockAsync(ScreenLock.OrientationLock.PORTRAIT_UP).catch(tellRefusal),
  unlock: () => ScreenLock.unlockAsync().catch(tellRefusal),
  current: () => orientationOf(screenSize()),
  screenSize,
};
