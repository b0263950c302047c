import { EventEmitter } from 'node:events';
import { readSettings } from './settings';
import { freshState } from './state';

type RealtimeEvents = {
  /** An event for everybody on a channel. */
  channel: [channel: string, event: string, data: unknown, exceptSocketId?: string];
  /** An event for these users' company sockets. */
  users: [userIds: number[], event: string, payload: unknown];
  /** Cuts a user's connections, as a network failure would. */
  drop: [userId: number];
};

export const createPlatform = () => ({
  settings: readSettings(),
  state: freshState(),
  /** Emits push messages, with the device token as the event name. */
  pushes: new EventEmitter().setMaxListeners(0),
  realtime: new EventEmitter<RealtimeEvents>(),
  /** Aborted on shutdown, to cancel delayed responses. */
  stopping: new AbortController(),
});

export type Platform = ReturnType<typeof createPlatform>;
