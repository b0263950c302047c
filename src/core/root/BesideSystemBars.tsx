import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context';

import { isRTLMode } from '#/core/i18n/locales';
import { device } from '#/platform/device';

/**
 * Android lays the whole window under its bars and, held sideways, under the camera as well. The room of the status
 * bar is up to each screen, all other is left free here.
 */
export function BesideSystemBars({ children }: PropsWithChildren) {
  const { bottom, left, right } = useSafeAreaInsets();
  if (device.system !== 'android') return children;

  const [start, end] = isRTLMode() ? [right, left] : [left, right];
  return (
    <View style={[styles.area, { paddingBottom: bottom, paddingStart: start, paddingEnd: end }]}>
      {/* Measures anew, so that nothing inside leaves the same room free again. */}
      <SafeAreaProvider>{children}</SafeAreaProvider>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
});
