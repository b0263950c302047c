import { useKeyboard } from '#/kit/forms/useKeyboard';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

/** The style that keeps a dialog above the keyboard. On Android the whole app already ends above it. */
export function useKeyboardMargin() {
  const { isKeyboardOpened, keyboardSpace } = useKeyboard();
  return device.system === 'ios' && isKeyboardOpened && { marginBottom: keyboardSpace + metrics.GRIDx2 };
}
