import { isConnectedSelector } from '#/core/store/connection';
import { call, delay, race, type Saga, select, take } from '#/core/store/effects';
import { goOnline } from '#/core/store/offlineQueue';
import { appState } from '#/platform/appState';

const FIRST_PAUSE = 5000;
const LONGEST_PAUSE = 300_000;

/** Waits until the device comes online, or for a pause that doubles with each failure if it is online already. */
export function* untilNextTry(failures: number): Saga {
  const pause = Math.min(FIRST_PAUSE * 2 ** (failures - 1), LONGEST_PAUSE);
  if (yield* select(isConnectedSelector)) yield* race({ online: take(goOnline), elapsed: delay(pause) });
  else yield* take(goOnline);
}

const RETURN_PAUSE = 1000;

const nextActivation = () =>
  new Promise<void>(resolve => {
    const stop = appState.subscribe(state => {
      if (state !== 'active') return;
      stop();
      resolve();
    });
  });

/**
 * Waits until the app is in the foreground. After a return it waits a moment longer: a tapped notification has yet to
 * open its screen, and the first request may fail.
 */
export function* untilActive(): Saga {
  while (appState.current() !== 'active') {
    yield* call(nextActivation);
    yield* delay(RETURN_PAUSE);
  }
}
