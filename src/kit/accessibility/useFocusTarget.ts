import { useEffect, useRef } from 'react';
import type { View } from 'react-native';

import { focus } from '#/platform/focus';

/**
 * A ref for a view that takes the focus when it mounts and whenever `step` changes. Use it where new content
 * replaces the focused control, which would otherwise drop the focus to the top of the page.
 */
export function useFocusTarget(step?: string | boolean) {
  const ref = useRef<View>(null);
  useEffect(() => {
    if (ref.current) focus.moveInto(ref.current);
  }, [step]);
  return ref;
}

/** A ref for a view that takes the focus if a change of `content` removed the focused control. */
export function useFocusFallback(content: string | number) {
  const ref = useRef<View>(null);
  const isMounted = useRef(false);
  useEffect(() => {
    if (isMounted.current && ref.current) focus.moveIntoIfLost(ref.current);
    isMounted.current = true;
  }, [content]);
  return ref;
}
