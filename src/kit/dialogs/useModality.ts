import { type RefObject, useEffect, useEffectEvent } from 'react';
import { BackHandler, type View } from 'react-native';

/** While something lies over the screen, the system's back button asks to close it and leaves the screen. */
export function useModality(_box: RefObject<View | null>, isOpen: boolean, onRequestClose: () => void) {
  const requestClose = useEffectEvent(onRequestClose);

  useEffect(() => {
    if (!isOpen) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      requestClose();
      return true;
    });
    return () => subscription.remove();
  }, [isOpen]);
}
