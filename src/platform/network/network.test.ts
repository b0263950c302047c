import NetInfo from '@react-native-community/netinfo';

import { network } from './index';

jest.mock('@react-native-community/netinfo', () => ({
  ...jest.requireActual('@react-native-community/netinfo/lib/commonjs/internal/types'),
  __esModule: true,
  default: { configure: jest.fn(), fetch: jest.fn() },
}));

it.each([
  ['wifi', true, true],
  ['none', false, false],
  ['unknown', false, true],
])('treats type %s with connected: %s as connected: %s', async (type, isConnected, answer) => {
  jest.mocked(NetInfo.fetch).mockResolvedValue({ type, isConnected } as never);
  expect(await network.isConnected()).toBe(answer);
});
