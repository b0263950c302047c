const hostFor = (scriptURL: string) => {
  jest.resetModules();
  const { NativeModules } = jest.requireActual<typeof import('react-native')>('react-native');
  jest.spyOn(NativeModules.SourceCode, 'getConstants').mockReturnValue({ scriptURL });
  return jest.requireActual<typeof import('./index')>('./index').device.developerHost;
};

it.each([
  ['http://192.168.1.20:8081/index.bundle?platform=ios', '192.168.1.20'],
  ['http://[fe80::1]:8081/index.bundle', '[fe80::1]'],
  ['assets://index.android.bundle', 'localhost'],
])('finds the sandbox of the bundle %s on %s', (scriptURL, host) => {
  expect(hostFor(scriptURL)).toBe(host);
});
