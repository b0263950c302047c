import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';

/** Reports when the enclosing screen gains or loses focus. Does nothing outside a screen. */
export function useFocusChange(onChange: (isFocused: boolean) => void) {
  const navigation = useContext(NavigationContext);
  const notify = useEffectEvent(onChange);

  useEffect(() => {
    if (!navigation) return;
    const unsubscribeFocus = navigation.addListener('focus', () => notify(true));
    const unsubscribeBlur = navigation.addListener('blur', () => notify(false));
    return () => {
      unsubscribeFocus();
      unsubscribeBlur();
    };
  }, [navigation]);
}
