import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';

/** Tells when the screen around comes into view or leaves it; outside of any screen, nothing ever does. */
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
