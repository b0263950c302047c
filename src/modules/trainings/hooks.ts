import { useDeferredValue, useEffect, useEffectEvent } from 'react';

import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';
import { getBottomSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';

/** Runs `start` on mount. Returns false until then, while the flags still describe an earlier visit. */
export const useStart = (start: () => void) => {
  const onMount = useEffectEvent(start);
  useEffect(() => onMount(), []);
  return useDeferredValue(true, false);
};

/** The padding below scrolling content. Offline, the banner already clears the home indicator. */
export const useBottomPadding = () =>
  metrics.PAGE_PADDING + (useAppSelector(isConnectedSelector) ? getBottomSpace() : 0);
