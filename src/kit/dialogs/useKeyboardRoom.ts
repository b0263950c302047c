import { useKeyboard } from '#/kit/forms/useKeyboard';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { device } from '#/platform/device';

/** The `PopupDialog` props that leave room to type. On Android the whole app already ends above the keyboard. */
export function useKeyboardRoom() {
  const { isKeyboardOpened, keyboardSpace } = useKeyboard();
  const isLandscape = metrics.isLandscape(useScreenOrientation());
  return {
    dialogStyle: device.system === 'ios' &&
      isKeyboardOpened && { marginBottom: keyboardSpace + metrics.GRIDx2 },
    showOnlyBody: isKeyboardOpened && isLandscape && !device.isTablet,
  };
}
