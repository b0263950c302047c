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
    paddingBottom: isKeyboardOpened ? bottom + keyboardSpace : bottom,
    paddingStart: start,
    paddingEnd: end,
  };
  return (
    <View style={[styles.area, room]}>
      {/* A nested provider re-measures, so children don't apply the same insets again. */}
      <SafeAreaProvider>{children}</SafeAreaProvider>
    </View>
  );
}

/**
 * Android draws edge to edge: under the system bars, the keyboard and, in landscape, the camera cutout. This
 * applies every inset except the status bar's, which each screen handles.
 */
export function UncoveredArea({ children }: PropsWithChildren) {
  const insets = useSafeAreaInsets();
  // Not in an effect: the screens need them in their first render.
  device.readInsets(insets);
  return device.system === 'android' ? <AndroidArea>{children}</AndroidArea> : children;
}

const styles = StyleSheet.create({
  area: { flex: 1 },
});
