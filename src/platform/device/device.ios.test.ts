import type { EdgeInsets } from 'react-native-safe-area-context';

import type * as DeviceModule from './index';

const mockDevice = { deviceType: 0 };

jest.mock('expo-device', () => ({ ...mockDevice, DeviceType: { TABLET: 2 } }));
// As reported after a launch in landscape.
jest.mock('expo-constants', () => ({ __esModule: true, default: { statusBarHeight: 0 } }));

const [PHONE, TABLET] = [1, 2];

const NONE = { top: 0, right: 0, bottom: 0, left: 0 };
const UPRIGHT = { ...NONE, top: 59, bottom: 34 };
const TURNED = { top: 0, right: 59, bottom: 21, left: 59 };
const HOME_BUTTON = { ...NONE, top: 20 };
const IPAD = { ...NONE, top: 24, bottom: 20 };

it.each<[string, deviceType: number, EdgeInsets[], hasNotch: boolean, heights: number[]]>([
  ['an iPhone before it has a window', PHONE, [], false, [20, 20]],
  ['an iPhone with a notch', PHONE, [UPRIGHT], true, [59, 30]],
  ['the same after it has turned', PHONE, [UPRIGHT, TURNED], true, [59, 30]],
  ['the same launched in landscape', PHONE, [TURNED], true, [59, 30]],
  ['the same behind a full-screen modal', PHONE, [UPRIGHT, NONE], true, [59, 30]],
  ['an iPhone with a home button', PHONE, [HOME_BUTTON], false, [20, 20]],
  ['the same with a hidden status bar', PHONE, [HOME_BUTTON, NONE], false, [20, 20]],
  ['an iPad', TABLET, [IPAD], false, [24, 24]],
])('measures %s', (_name, deviceType, history, hasNotch, heights) => {
  mockDevice.deviceType = deviceType;
  jest.resetModules();
  const { device } = jest.requireActual<typeof DeviceModule>('./index');
  history.forEach(device.readInsets);
  expect(device.hasNotch).toBe(hasNotch);
  expect([device.statusBarHeight(true), device.statusBarHeight(false)]).toEqual(heights);
});
