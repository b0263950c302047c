import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

import type { KeepAwakeDuring } from './types';

let tasks = 0;

const warn = (error: unknown) => console.warn('The screen lock could not be changed', error);

export const keepAwakeDuring: KeepAwakeDuring = async task => {
  // With a shared tag, the first task to end would let the screen turn off for the others.
  const tag = `task-${(tasks += 1)}`;
  // On Android, both calls fail while there is no activity.
  activateKeepAwakeAsync(tag).catch(warn);
  try {
    return await task;
  } finally {
    deactivateKeepAwake(tag).catch(warn);
  }
};
