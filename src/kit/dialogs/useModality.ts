import { useEffect, useRef } from 'react';
import type { View } from 'react-native';

import { focus } from '#/platform/focus';

import { useBackPress } from './useBackPress';

/**
 * While a modal is open, it has the screen reader's focus, and the hardware back button closes it instead of
 * leaving the screen. Returns a ref for its root view.
 */
export function useModality(isOpen: boolean, onRequestClose: () => void) {
  const ref = useRef<View>(null);
  useBackPress(isOpen, onRequestClose);

  useEffect(() => {
    if (isOpen && ref.current) return focus.borrow(ref.current);
  }, [isOpen]);

  return ref;
}
