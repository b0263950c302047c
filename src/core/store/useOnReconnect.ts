import { useEffectEvent, useLayoutEffect, useRef } from 'react';

import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';

/** Calls the function each time the connection returns. Not for `memo()` components, where React keeps the first one. */
export function useOnReconnect(onReconnect: () => void) {
  const isConnected = useAppSelector(isConnectedSelector);
  const wasConnected = useRef(isConnected);
  const notify = useEffectEvent(onReconnect);
  // Before the next paint, so that an error doesn't flash before the loader.
  useLayoutEffect(() => {
    if (isConnected && !wasConnected.current) notify();
    wasConnected.current = isConnected;
  }, [isConnected]);
}
