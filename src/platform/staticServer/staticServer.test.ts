import { staticServer } from '.';

const mockEvents: string[] = [];

jest.mock('@dr.pogodin/react-native-static-server', () => ({
  __esModule: true,
  default: function Server({ fileDir }: { fileDir: string }) {
    return {
      start: async () => mockEvents.push(`start ${fileDir}`),
      stop: async () => mockEvents.push(`stop ${fileDir}`),
    };
  },
}));

it('runs one server at a time, which a late stop of its predecessor leaves alone', async () => {
  const [first, second] = await Promise.all([staticServer.start('a'), staticServer.start('b')]);
  await first.stop();
  expect(mockEvents).toEqual(['start a', 'stop a', 'start b']);
  await second.stop();
  expect(mockEvents.at(-1)).toBe('stop b');
});
