import { device } from './index';

jest.mock('expo-constants', () => ({ __esModule: true, default: { statusBarHeight: 24 } }));

it('returns the status bar height before the app has a window', () => {
  expect(device.statusBarHeight(true)).toBe(24);
});
