import { useEffect, useRef } from 'react';
import type { View } from 'react-native';

import { focus } from '#/platform/focus';

/**
 * A ref for a view that takes the focus when it mounts and whenever `step` changes. Use it where new content
 * replaces the focused control, which would otherwise drop the focus to the top of the page.
 */
export function useFocusTarget(step?: string | number | boolean, { onMount = true } = {}) {
  const ref = useRef<View>(null);
  const isReady = useRef(onMount);
  useEffect(() => {
    if (isReady.current && ref.current) focus.moveInto(ref.current);
    isReady.current = true;
  }, [step]);
  return ref;
}
