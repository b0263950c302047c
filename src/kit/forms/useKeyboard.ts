import { useEffect, useState } from 'react';
import { Dimensions, Keyboard } from 'react-native';

import { device } from '#/platform/device';

/** iOS tells of the keyboard before it moves, Android only afterwards. */
const [SHOW, HIDE] =
  device.system === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/** Whether the keyboard is open, and the height that it took from the window when it last was. */
export function useKeyboard() {
  const [isKeyboardOpened, setIsKeyboardOpened] = useState(false);
  const [keyboardSpace, setKeyboardSpace] = useState(0);

  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(SHOW, event => {
        // What makes room for the keyboard moves along with it.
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
