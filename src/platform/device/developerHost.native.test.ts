import type * as ReactNative from 'react-native';

import type { Device } from './types';

const hostFor = (scriptURL: string) => {
  jest.resetModules();
  const { NativeModules } = jest.requireActual<typeof ReactNative>('react-native');
  jest.spyOn(NativeModules.SourceCode, 'getConstants').mockReturnValue({ scriptURL });
  return jest.requireActual<{ device: Device }>('./index').device.developerHost;
};

it.each([
  ['http://192.168.1.20:8081/index.bundle?platform=ios', '192.168.1.20'],
  ['http://[fe80::1]:8081/index.bundle', '[fe80::1]'],
  ['assets://index.android.bundle', 'localhost'],
])('finds the sandbox of the bundle %s on %s', (scriptURL, host) => {
  expect(hostFor(scriptURL)).toBe(host);
});
