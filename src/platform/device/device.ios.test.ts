import type * as DeviceModule from './index';

const mockDevice = { modelId: '' };

jest.mock('expo-device', () => ({ ...mockDevice, DeviceType: { TABLET: 2 } }));
jest.mock('expo-constants', () => ({ __esModule: true, default: { statusBarHeight: 47 } }));

it.each([
  ['iPhone9,3', false],
  ['iPhone10,3', true],
  ['iPhone10,4', false],
  ['iPhone12,8', false],
  ['iPhone17,1', true],
  ['iPad8,3', false],
])('detects whether %s has a notch: %s', (modelId, hasNotch) => {
  mockDevice.modelId = modelId;
  jest.resetModules();
  const { device } = jest.requireActual<typeof DeviceModule>('./index');
  expect(device).toMatchObject({ model: modelId, hasNotch });
  expect([device.statusBarHeight(true), device.statusBarHeight(false)]).toEqual([47, hasNotch ? 30 : 47]);
});
