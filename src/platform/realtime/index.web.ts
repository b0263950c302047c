import type { Realtime } from './types';

export const realtime: Realtime = {
  loadChannelClient: async () => (await import('pusher-js')).default,
  loadSocketClient: async () => (await import('socket.io-client')).io,
  loadSocketClient2: async () => (await import('socket.io-client-2')).default,
};
