import { isConnectedSelector } from '#/core/store/connection';
import { delay, race, type Saga, select, take } from '#/core/store/effects';
import { goOnline } from '#/core/store/offlineQueue';

const FIRST_PAUSE = 5000;
const LONGEST_PAUSE = 300_000;

/** Waits until the device comes online, or for a pause that doubles with each failure if it is online already. */
export function* untilNextTry(failures: number): Saga {
  const pause = Math.min(FIRST_PAUSE * 2 ** (failures - 1), LONGEST_PAUSE);
  if (yield* select(isConnectedSelector)) yield* race({ online: take(goOnline), elapsed: delay(pause) });
  else yield* take(goOnline);
}
