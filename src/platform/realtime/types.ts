import type Pusher from 'pusher-js';
import type { io } from 'socket.io-client';

/** The realtime client libraries. The browser downloads each when it is first needed. */
export interface Realtime {
  loadChannelClient(): Promise<typeof Pusher>;
  loadSocketClient(): Promise<typeof io>;
  /** For servers that speak the protocol of Socket.IO 2. */
  loadSocketClient2(): Promise<typeof io>;
}
