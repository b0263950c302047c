import { setTimeout } from 'node:timers/promises';

/** Polls until the condition holds. */
export const until = async (condition: () => unknown, timeLimit = 20_000) => {
  const end = performance.now() + timeLimit;
  while (!condition()) {
    if (performance.now() > end) throw new Error(`Timed out waiting for ${condition}`);
    await setTimeout(5);
  }
};
