import { useEffect, useState } from 'react';
import { Dimensions, Keyboard, type KeyboardMetrics } from 'react-native';

import { device } from '#/platform/device';

/** iOS reports the keyboard before it animates, Android only afterwards. */
const [SHOW, HIDE] =
  device.system === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/**
 * How much of the window the keyboard covers. On Android, `screenY` ignores where a split screen's window starts, and
 * `height` starts at the navigation bar: it is negative for a floating keyboard.
 */
const getSpace = ({ height, screenY }: KeyboardMetrics) =>
  device.system === 'ios' ? Dimensions.get('window').height - screenY : Math.max(0, height);

/** Whether the keyboard is open, and its last known height. */
export function useKeyboard() {
  const [isKeyboardOpened, setIsKeyboardOpened] = useState(false);
  const [keyboardSpace, setKeyboardSpace] = useState(0);

  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(SHOW, event => {
        // Animate layout changes together with the keyboard.
        Keyboard.scheduleLayoutAnimation(event);
        setKeyboardSpace(getSpace(event.endCoordinates));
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
