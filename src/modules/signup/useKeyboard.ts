import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

import { device } from '#/platform/device';

/** iOS tells of the keyboard before it moves, Android only afterwards. */
const [SHOW, HIDE] =
  device.system === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

export function useKeyboard() {
  const [isKeyboardOpened, setIsKeyboardOpened] = useState(false);

  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(SHOW, () => setIsKeyboardOpened(true)),
      Keyboard.addListener(HIDE, () => setIsKeyboardOpened(false)),
    ];
    return () => subscriptions.forEach(subscription => subscription.remove());
  }, []);

  return { isKeyboardOpened };
}
