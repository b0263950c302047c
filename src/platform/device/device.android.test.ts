import { device } from './index';

jest.mock('expo-constants', () => ({ __esModule: true, default: { statusBarHeight: 24 } }));
jest.mock('react-native/Libraries/Components/StatusBar/StatusBar', () => ({
  __esModule: true,
  default: { currentHeight: 0 },
}));

it('returns the status bar height before the app has a window', () => {
  expect(device.statusBarHeight(true)).toBe(24);
});
