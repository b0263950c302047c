import { useDeferredValue, useEffect, useEffectEvent } from 'react';

/** Runs `start` on mount. Returns false until then, while the flags still describe an earlier visit. */
export const useStart = (start: () => void) => {
  const onMount = useEffectEvent(start);
  useEffect(() => onMount(), []);
  return useDeferredValue(true, false);
};
