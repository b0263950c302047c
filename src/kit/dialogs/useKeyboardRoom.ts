import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { use } from 'react';

import { useKeyboard } from '#/kit/forms/useKeyboard';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { device } from '#/platform/device';

/** The `PopupDialog` props that leave room to type. On Android the whole app already ends above the keyboard. */
export function useKeyboardRoom() {
  const { isKeyboardOpened, keyboardSpace } = useKeyboard();
  // The keyboard covers the tab bar, which the dialog leaves free.
  const coveredSpace = Math.max(0, keyboardSpace - (use(BottomTabBarHeightContext) ?? 0));
  const isLandscape = metrics.isLandscape(useScreenOrientation());
  return {
    dialogStyle: device.system === 'ios' &&
      isKeyboardOpened && { marginBottom: coveredSpace + metrics.GRIDx2 },
    showOnlyBody: isKeyboardOpened && isLandscape && !device.isTablet,
  };
}
