import { useEffect, useState } from 'react';
import { Dimensions, Keyboard } from 'react-native';

import { device } from '#/platform/device';

/** iOS reports the keyboard before it animates, Android only afterwards. */
const [SHOW, HIDE] =
  device.system === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/** Whether the keyboard is open, and its last known height. */
export function useKeyboard() {
  const [isKeyboardOpened, setIsKeyboardOpened] = useState(false);
  const [keyboardSpace, setKeyboardSpace] = useState(0);

  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(SHOW, event => {
        // Animate layout changes together with the keyboard.
        Keyboard.scheduleLayoutAnimation(event);
        setKeyboardSpace(Dimensions.get('window').height - event.endCoordinates.screenY);
        setIsKeyboardOpened(true);
      }),
      Keyboard.addListener(HIDE, event => {
        Keyboard.scheduleLayoutAnimation(event);
        setIsKeyboardOpened(false);
      }),
    ];
    return () => subscriptions.forEach(subscription => subscription.remove());
  }, []);

  return { isKeyboardOpened, keyboardSpace };
}
