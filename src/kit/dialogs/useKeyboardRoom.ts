import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { use } from 'react';

import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';
import { useKeyboard } from '#/kit/forms/useKeyboard';
import { getOfflineBannerHeight } from '#/kit/overlays/OfflineBannerView';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { device } from '#/platform/device';

/** The `PopupDialog` props that leave room to type. On Android the whole app already ends above the keyboard. */
export function useKeyboardRoom() {
  const { isKeyboardOpened, keyboardSpace } = useKeyboard();
  const isConnected = useAppSelector(isConnectedSelector);
  // The keyboard covers the tab bar and the connection banner, which the dialog leaves free.
  const freeSpace = (use(BottomTabBarHeightContext) ?? 0) + (isConnected ? 0 : getOfflineBannerHeight());
  const coveredSpace = Math.max(0, keyboardSpace - freeSpace);
  const isLandscape = metrics.isLandscape(useScreenOrientation());
  return {
    dialogStyle: device.system === 'ios' &&
      isKeyboardOpened && { marginBottom: coveredSpace + metrics.GRIDx2 },
    showOnlyBody: isKeyboardOpened && isLandscape && !device.isTablet,
  };
}
