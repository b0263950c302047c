import type { Realtime } from './types';

// Jest would resolve the Node build, whose exports differ from the one that devices run.
jest.mock('pusher-js', () => jest.requireActual('pusher-js/dist/react-native/pusher.js'));

it('finds the channel client in its React Native build', async () => {
  const { realtime } = jest.requireActual<{ realtime: Realtime }>('.');
  const Client = await realtime.loadChannelClient();
  expect(Client.prototype.subscribe).toBeInstanceOf(Function);
});
