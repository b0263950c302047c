import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';
import { BackHandler, Keyboard } from 'react-native';

import { DOUBLE_TAP_TIME } from '#/kit/buttons/createTapGuard';
import { appState } from '#/platform/appState';

/** When something was last closed or undone. */
let lastChange = -DOUBLE_TAP_TIME;
const rememberChange = () => void (lastChange = performance.now());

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
      rememberChange();
      return true;
    });
    return () => subscription.remove();
  }, [isActive, navigation]);
}

/**
 * While active, Android's back button doesn't leave the screen within half a second after another Back, or after a
 * screen above it, the keyboard or a system picker was closed. Such a press was probably meant for that. Call it before
 * `useBackPress`, because Android asks the last handler first.
 */
export function useLeavingGuard(isActive: boolean) {
  const navigation = useContext(NavigationContext);

  useEffect(() => {
    if (!isActive) return;
    const back = BackHandler.addEventListener(
      'hardwareBackPress',
      () => navigation?.isFocused() !== false && performance.now() - lastChange < DOUBLE_TAP_TIME,
    );
    const keyboard = Keyboard.addListener('keyboardDidHide', rememberChange);
    const unsubscribeFocus = navigation?.addListener('focus', rememberChange);
    const unsubscribeState = appState.subscribe(rememberChange);
    return () => {
      back.remove();
      keyboard.remove();
      unsubscribeFocus?.();
      unsubscribeState();
    };
  }, [isActive, navigation]);
}
