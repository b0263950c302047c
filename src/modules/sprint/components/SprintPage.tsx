import type { PropsWithChildren } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { StatusBarSpacer } from '#/kit/headers/StatusBarSpacer';
import { getHorizontalSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { device } from '#/platform/device';

export const IMAGE_SIZE = device.isTablet ? 210 : 140;

/** A screen without a header whose content is centred, and scrolls when it does not fit. */
export function SprintPage({ children }: PropsWithChildren) {
  const orientation = useScreenOrientation();
  const sideInset = metrics.isLandscape(orientation) ? getHorizontalSpace() : 0;
  return (
    <View style={styles.page}>
      <StatusBarSpacer screenOrientation={orientation} safeSpace />
      <ScrollView contentContainerStyle={[styles.content, { paddingHorizontal: metrics.GRIDx3 + sideInset }]}>
        {children}
      </ScrollView>
    </View>
  );
}

export const sprintStyles = StyleSheet.create({
  button: { alignSelf: 'center', maxWidth: metrics.LOGIN_INPUT_WIDTH.width },
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  content: { flexGrow: 1, justifyContent: 'center', paddingVertical: metrics.PAGE_PADDING },
});
