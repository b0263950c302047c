import * as channels from 'pusher-js';
import { io } from 'socket.io-client';
import io2 from 'socket.io-client-2';

import type { Realtime } from './types';

type ChannelClient = typeof channels.default;

export const realtime: Realtime = {
  async loadChannelClient() {
    // The React Native build exports `{ Pusher }` and no default, unlike its typings and the other builds.
    const build: { default: ChannelClient; Pusher?: ChannelClient } = channels;
    return build.Pusher ?? build.default;
  },
  loadSocketClient: async () => io,
  loadSocketClient2: async () => io2,
};
