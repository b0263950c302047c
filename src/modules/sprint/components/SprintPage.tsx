import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { StatusBarSpacer } from '#/kit/headers/StatusBarSpacer';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { useSideInset } from '#/kit/theme/useSideInset';
import { device } from '#/platform/device';

export const IMAGE_SIZE = device.isTablet ? 210 : 140;

/** A screen without a header. */
export function SprintPage({ children }: PropsWithChildren) {
  const orientation = useScreenOrientation();
  return (
    <View style={[styles.page, { paddingHorizontal: useSideInset() }]}>
      <StatusBarSpacer screenOrientation={orientation} safeSpace />
      {children}
    </View>
  );
}

export const sprintStyles = StyleSheet.create({
  button: { alignSelf: 'center', maxWidth: metrics.LOGIN_INPUT_WIDTH.width },
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
});
