import { isVerdict } from '#/core/api/ApiClient';
import { rememberSession } from '#/core/session/AuthSession';
import { untilActive } from '#/core/store/backoff';
import type { Saga } from '#/core/store/effects';
import { appState } from '#/platform/appState';

/**
 * Runs a transfer, and again on return to the app if it failed while the learner was away: the systems break off
 * what an app in the background sends or receives.
 */
export function* repeatOnReturn<Result>(transfer: () => Saga<Result>): Saga<Result> {
  const isSameSession = rememberSession();
  while (true) {
    let wasLeft = appState.current() === 'background';
    const unsubscribe = appState.subscribe(state => {
      wasLeft ||= state === 'background';
    });
    try {
      return yield* transfer();
    } catch (error) {
      if (!wasLeft || isVerdict(error)) throw error;
      yield* untilActive();
      if (!isSameSession()) throw error;
    } finally {
      unsubscribe();
    }
  }
}
