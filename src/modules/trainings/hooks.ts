import { useDeferredValue, useEffect, useEffectEvent } from 'react';

import { metrics } from '#/kit/theme/metrics';
import { useBottomInset } from '#/kit/theme/useBottomInset';

/** Runs `start` on mount. Returns false until then, while the flags still describe an earlier visit. */
export const useStart = (start: () => void) => {
  const onMount = useEffectEvent(start);
  useEffect(() => onMount(), []);
  return useDeferredValue(true, false);
};

/** The padding below scrolling content. */
export const useBottomPadding = () => metrics.PAGE_PADDING + useBottomInset();
