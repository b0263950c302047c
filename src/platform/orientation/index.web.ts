import { orientationOf } from './shared';
import type { Orientation } from './types';

const screenSize = () => ({ width: window.innerWidth, height: window.innerHeight });

export const orientation: Orientation = {
  // A web page can't lock the orientation.
  async lockPortrait() {},
  async unlock() {},
  current: () => orientationOf(screenSize()),
  screenSize,
};
