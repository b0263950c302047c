const DEVICES = `List of devices attached
emulator-5554\toffline
FA8251A00719\tdevice
adb-9A (2)._adb-tls-connect._tcp\tdevice
`;

process.env.EXPO_PUBLIC_LOCAL_SOCKET_IO_PORT = '3100';

const mockAdb = jest.fn((_path: string, args: string[]) => (args[0] === 'devices' ? DEVICES : ''));

jest.mock('node:child_process', () => ({ execFileSync: mockAdb }));

it("forwards the sandbox's ports on every phone, connected by cable or network", () => {
  jest.requireActual('./forwardPorts');
  const forwarded = mockAdb.mock.calls.slice(1).map(([, args]) => args.slice(1).join(' '));
  expect(forwarded).toEqual([
    'FA8251A00719 reverse tcp:1080 tcp:1080',
    'FA8251A00719 reverse tcp:3100 tcp:3100',
    'adb-9A (2)._adb-tls-connect._tcp reverse tcp:1080 tcp:1080',
    'adb-9A (2)._adb-tls-connect._tcp reverse tcp:3100 tcp:3100',
  ]);
});
