import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context';

import { isRTLMode } from '#/core/i18n/locales';
import { useKeyboard } from '#/kit/forms/useKeyboard';
import { device } from '#/platform/device';

function AndroidArea({ children }: PropsWithChildren) {
  const { bottom, left, right } = useSafeAreaInsets();
  const { isKeyboardOpened, keyboardSpace } = useKeyboard();
  const [start, end] = isRTLMode() ? [right, left] : [left, right];
  const room = {
    paddingBottom: isKeyboardOpened ? Math.max(bottom, keyboardSpace) : bottom,
    paddingStart: start,
    paddingEnd: end,
  };
  return (
    <View style={[styles.area, room]}>
      {/* Measures anew, so that nothing inside leaves the same room free again. */}
      <SafeAreaProvider>{children}</SafeAreaProvider>
    </View>
  );
}

/**
 * Android lays the whole window under its bars, under the keyboard and, held sideways, under the camera. Only the
 * room of the status bar is up to each screen; all other is left free here.
 */
export const UncoveredArea = ({ children }: PropsWithChildren) =>
  device.system === 'android' ? <AndroidArea>{children}</AndroidArea> : children;

const styles = StyleSheet.create({
  area: { flex: 1 },
});
