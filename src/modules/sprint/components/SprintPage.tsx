import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { StatusBarSpacer } from '#/kit/headers/StatusBarSpacer';
import { getHorizontalSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { device } from '#/platform/device';

export const IMAGE_SIZE = device.isTablet ? 210 : 140;

/** A screen without a header. */
export function SprintPage({ children }: PropsWithChildren) {
  const orientation = useScreenOrientation();
  const sideInset = metrics.isLandscape(orientation) ? getHorizontalSpace() : 0;
  return (
    <View style={[styles.page, { paddingHorizontal: sideInset }]}>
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
