import { call, type Saga } from '#/core/store/effects';

const IDLE_TIMEOUT = 1000;

const untilIdle = () =>
  new Promise<void>(resolve => {
    // Safari has no idle callback.
    if (typeof requestIdleCallback === 'undefined') resolve();
    else requestIdleCallback(() => resolve(), { timeout: IDLE_TIMEOUT });
  });

/** Keeps work out of a running transition. Capped at a second, because some screens never go idle. */
export const waitForIdle = (): Saga => call(untilIdle);
