import type { Device } from './types';

/** The shorter side of the smallest tablets, in layout points. */
const TABLET_SIDE = 600;

export const device: Device = {
  system: 'web',
  isTablet: Math.min(window.innerWidth, window.innerHeight) >= TABLET_SIDE,
  hasNotch: false,
  model: 'browser',
  systemVersion: '',
  apiLevel: null,
  developerHost: window.location.hostname,
  statusBarHeight: () => 0,
  readInsets() {},
};
