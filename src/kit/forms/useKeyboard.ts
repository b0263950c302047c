import { useEffect, useState } from 'react';
import { Keyboard, type KeyboardMetrics, useWindowDimensions } from 'react-native';

import { device } from '#/platform/device';

/** iOS reports the keyboard before it animates, Android only afterwards. */
const [SHOW, HIDE] =
  device.system === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/**
 * An iPhone that is locked while the learner types reports a keyboard without a size, at the top of the screen. What
 * avoids the keyboard would take the whole screen for covered.
 */
export const hasSize = ({ height }: KeyboardMetrics) => height !== 0;

/**
 * How much of the window the keyboard covers. On Android, `screenY` ignores where a split screen's window starts, and
 * `height` starts at the navigation bar: it is negative for a floating keyboard.
 */
const getSpace = (keyboard: KeyboardMetrics, windowHeight: number) => {
  const isMeasuredFromTop = device.system === 'ios' && hasSize(keyboard);
  return Math.max(0, isMeasuredFromTop ? windowHeight - keyboard.screenY : keyboard.height);
};

interface KeyboardOptions {
  /** On iOS, animates the next layout change together with the keyboard, wherever in the app it is. */
  movesLayout?: boolean;
}

/** Whether the keyboard is open, and its last known height. */
export function useKeyboard({ movesLayout = false }: KeyboardOptions = {}) {
  const [isKeyboardOpened, setIsKeyboardOpened] = useState(false);
  const [keyboard, setKeyboard] = useState<KeyboardMetrics>();
  // When an iPhone turns, its keyboard may be reported before the window's new height.
  const windowHeight = useWindowDimensions().height;

  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(SHOW, event => {
        if (movesLayout) Keyboard.scheduleLayoutAnimation(event);
        setKeyboard(event.endCoordinates);
        setIsKeyboardOpened(true);
      }),
      Keyboard.addListener(HIDE, event => {
        if (movesLayout) Keyboard.scheduleLayoutAnimation(event);
        setIsKeyboardOpened(false);
      }),
    ];
    return () => subscriptions.forEach(subscription => subscription.remove());
  }, [movesLayout]);

  return { isKeyboardOpened, keyboardSpace: keyboard ? getSpace(keyboard, windowHeight) : 0 };
}
