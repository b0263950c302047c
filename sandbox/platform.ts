import { EventEmitter } from 'node:events';
import { readSettings } from './settings';
import { freshState } from './state';

export const createPlatform = () => ({
  settings: readSettings(),
  state: freshState(),
  /** Push messages on their way, each under the device token it is for. */
  pushes: new EventEmitter().setMaxListeners(0),
  /** Aborted when the platform stops, so that no answer is still waited for. */
  stopping: new AbortController(),
});

export type Platform = ReturnType<typeof createPlatform>;
