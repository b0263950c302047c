import { rememberRoute } from '#/core/navigation/currentRoute';
import { delay, put, type Saga } from '#/core/store/effects';
import { type FlagName, storeFlag } from '#/core/store/flags';

/** Shows the saving overlay, which unloads the package, and then moves on unless the learner has left already. */
export function* saveAndMoveOn(flag: FlagName, duration: number, moveOn?: () => void): Saga {
  const isStillOnTop = rememberRoute();
  yield* put(storeFlag(flag, true));
  yield* delay(duration);
  if (isStillOnTop()) moveOn?.();
}
