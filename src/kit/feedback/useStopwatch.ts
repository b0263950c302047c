import { useEffect, useState } from 'react';

import { appState } from '#/platform/appState';

function createStopwatch() {
  let counted = 0;
  let runningSince: number | null = performance.now();
  const elapsed = () => counted + (runningSince === null ? 0 : performance.now() - runningSince);
  return {
    /** In whole seconds. */
    read: () => Math.round(elapsed() / 1000),
    reset() {
      counted = 0;
      if (runningSince !== null) runningSince = performance.now();
    },
    setRunning(isRunning: boolean) {
      counted = elapsed();
      runningSince = isRunning ? performance.now() : null;
    },
  };
}

/** Measures the time since mount that the app spent in the foreground. Never causes a render. */
export function useStopwatch() {
  const [stopwatch] = useState(createStopwatch);
  useEffect(() => {
    stopwatch.setRunning(appState.current() === 'active');
    return appState.subscribe(state => stopwatch.setRunning(state === 'active'));
  }, [stopwatch]);
  return stopwatch;
}
