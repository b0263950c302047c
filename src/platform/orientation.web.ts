import type { Orientation } from './orientation.types';

const screenSize = () => ({ width: window.innerWidth, height: window.innerHeight });

const current = () => {
  const { width, height } = screenSize();
  return width >= height ? 'landscape' : 'portrait';
};

export const orientation: Orientation = {
  // A page cannot hold the device's orientation.
  async lockPortrait() {},
  async unlock() {},
  current,
  screenSize,
};
