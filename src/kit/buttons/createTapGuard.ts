export const DOUBLE_TAP_TIME = 500;

/**
 * Returns a function that runs a press handler, unless it ran one in the last half second. For controls that
 * move or change under the finger, so that a double tap doesn't press two of them. A control that may itself
 * appear where another was tapped passes the current time.
 */
export function createTapGuard(lastRun = -DOUBLE_TAP_TIME) {
  return (handler: () => void) => {
    const now = performance.now();
    if (now - lastRun < DOUBLE_TAP_TIME) return;
    lastRun = now;
    handler();
  };
}
