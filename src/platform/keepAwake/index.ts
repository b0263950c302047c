import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

import type { KeepAwake } from './types';

let count = 0;

const warn = (error: unknown) => console.warn('The screen lock could not be changed', error);

export const keepAwake: KeepAwake = () => {
  // With a shared tag, the first release would let the screen turn off for the others.
  const tag = `task-${(count += 1)}`;
  // On Android, both calls fail while there is no activity.
  activateKeepAwakeAsync(tag).catch(warn);
  return () => void deactivateKeepAwake(tag).catch(warn);
};
