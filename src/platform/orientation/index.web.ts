import { orientationOf } from './shared';
import type { Orientation } from './types';

const screenSize = () => ({ width: window.innerWidth, height: window.innerHeight });

export const orientation: Orientation = {
  // A page cannot hold the device's orientation.
  async lockPortrait() {},
  async unlock() {},
  current: () => orientationOf(screenSize()),
  screenSize,
};
