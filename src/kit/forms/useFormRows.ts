import { useRef } from 'react';

import type { ScrollViewHandle } from '#/kit/lists/ScrollView';
import { metrics } from '#/kit/theme/metrics';

/** Tracks row positions in a scrolling form and scrolls to one. */
export function useFormRows() {
  const scrollView = useRef<ScrollViewHandle>(null);
  const tops = useRef(new Map<string, number>());

  const placeRow = (name: string, top: number) => {
    tops.current.set(name, top);
  };
  const showRow = (name: string) => {
    const top = tops.current.get(name) ?? 0;
    scrollView.current?.scrollTo({ y: Math.max(0, top - metrics.GRIDx6) });
  };
  return { scrollView, placeRow, showRow };
}
