import { Platform } from 'react-native';

import { appState } from '#/platform/appState';
import { staticServer } from '.';

const mockEvents: string[] = [];
const mockConfigs: string[] = [];

jest.mock('@dr.pogodin/react-native-static-server', () => ({
  __esModule: true,
  default: function Server({ fileDir, extraConfig }: { fileDir: string; extraConfig: string }) {
    mockConfigs.push(extraConfig);
    return {
      start: async () => mockEvents.push(`start ${fileDir}`),
      stop: async () => mockEvents.push(`stop ${fileDir}`),
    };
  },
}));

beforeEach(() => {
  mockEvents.length = 0;
});

it('runs one server at a time, and ignores a late stop of the previous one', async () => {
  const [first, second] = await Promise.all([staticServer.start('a'), staticServer.start('b')]);
  await first.stop();
  expect(mockEvents).toEqual(['start a', 'stop a', 'start b']);
  await second.stop();
  expect(mockEvents.at(-1)).toBe('stop b');
});

it('reopens its socket when the app returns from the background on iOS', async () => {
  const subscribe = jest.spyOn(appState, 'subscribe');
  const server = await staticServer.start('a');
  for (const state of ['background', 'active'] as const) subscribe.mock.lastCall?.[0](state);
  await server.stop();
  expect(mockEvents.slice(1, -1)).toEqual(Platform.OS === 'ios' ? ['stop a', 'start a'] : ['start a']);
});

it('permits the unload handlers in which packages save', async () => {
  await (await staticServer.start('a')).stop();
  expect(mockConfigs.at(-1)).toContain('("Permissions-Policy" => "unload=*")');
});
