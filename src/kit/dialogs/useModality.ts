import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useRef } from 'react';
import { BackHandler, type View } from 'react-native';

/**
 * For what lies over the screen: while it is open, the system's back button asks to close it and does not
 * leave the screen. Returns the reference for its outermost view.
 */
export function useModality(isOpen: boolean, onRequestClose: () => void) {
  const navigation = useContext(NavigationContext);
  const requestClose = useEffectEvent(onRequestClose);

  useEffect(() => {
    if (!isOpen) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      // Another screen may have come over the one that it lies on.
      if (navigation?.isFocused() === false) return false;
      requestClose();
      return true;
    });
    return () => subscription.remove();
  }, [isOpen, navigation]);

  return useRef<View>(null);
}
