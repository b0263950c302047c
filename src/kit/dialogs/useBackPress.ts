import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';

/** While active, Android's back button calls `onBack` instead of leaving the screen. */
export function useBackPress(isActive: boolean, onBack: () => void) {
  const navigation = useContext(NavigationContext);
  const goBack = useEffectEvent(onBack);

  useEffect(() => {
    if (!isActive) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      // Another screen may be on top by now.
      if (navigation?.isFocused() === false) return false;
      goBack();
      return true;
    });
    return () => subscription.remove();
  }, [isActive, navigation]);
}
