import type * as ReactNative from 'react-native';

import type * as DeviceModule from './index';

jest.mock('expo-device', () => ({ deviceType: 2, DeviceType: { TABLET: 2 } }));
jest.mock('expo-constants', () => ({ __esModule: true, default: { statusBarHeight: 24 } }));

const load = (width: number, height: number) => {
  jest.resetModules();
  const { Dimensions } = jest.requireActual<typeof ReactNative>('react-native');
  Dimensions.set({ screen: { width, height, scale: 2, fontScale: 1 } });
  return jest.requireActual<typeof DeviceModule>('./index').device;
};

it('returns the status bar height before the app has a window', () => {
  expect(load(360, 640).statusBarHeight(true)).toBe(24);
});

it.each([
  ['a foldable that was started open', 841, 701, false],
  ['the squarest tablet', 768, 1024, true],
])('chooses the layout of %s', (_name, width, height, isTablet) => {
  expect(load(width, height).isTablet).toBe(isTablet);
});
