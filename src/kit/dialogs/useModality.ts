import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useRef } from 'react';
import { BackHandler, type View } from 'react-native';

import { focus } from '#/platform/focus';

/**
 * While a modal is open, it has the screen reader's focus, and the hardware back button closes it instead of
 * leaving the screen. Returns a ref for its root view.
 */
export function useModality(isOpen: boolean, onRequestClose: () => void) {
  const ref = useRef<View>(null);
  const navigation = useContext(NavigationContext);
  const requestClose = useEffectEvent(onRequestClose);

  useEffect(() => {
    if (!isOpen) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      // Another screen may be on top by now.
      if (navigation?.isFocused() === false) return false;
      requestClose();
      return true;
    });
    return () => subscription.remove();
  }, [isOpen, navigation]);

  useEffect(() => {
    if (isOpen && ref.current) return focus.borrow(ref.current);
  }, [isOpen]);

  return ref;
}
