import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

import { appState } from '#/platform/appState';
import type { KeepAwake } from './types';

const TAG = 'tasks';

const tasks = new Set<object>();
let stopRenewing = () => {};

const warn = (error: unknown) => console.warn('The screen lock could not be changed', error);
const release = () => void deactivateKeepAwake(TAG).catch(warn);

/**
 * Android may replace the app's window while a task runs. Both calls fail while there is none, and the new one is
 * only kept on if no tag was active before.
 */
const renew = () => {
  release();
  activateKeepAwakeAsync(TAG).catch(warn);
};

export const keepAwake: KeepAwake = () => {
  const task = {};
  tasks.add(task);
  if (tasks.size === 1) {
    renew();
    stopRenewing = appState.subscribe(state => state === 'active' && renew());
  }
  return () => {
    if (!tasks.delete(task) || tasks.size > 0) return;
    stopRenewing();
    release();
  };
};
