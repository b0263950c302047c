import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { useFocusTarget } from '#/kit/accessibility/useFocusTarget';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

export const SCAN_FRAME_SIZE = device.isTablet ? 300 : 200;
const STROKE_LENGTH = device.isTablet ? 45 : 30;

const corners: ViewStyle[] = [
  { top: 0, left: 0, borderTopWidth: 1, borderLeftWidth: 1 },
  { top: 0, right: 0, borderTopWidth: 1, borderRightWidth: 1 },
  { bottom: 0, left: 0, borderBottomWidth: 1, borderLeftWidth: 1 },
  { bottom: 0, right: 0, borderBottomWidth: 1, borderRightWidth: 1 },
];

interface ScanFrameProps {
  /** Rendered above the square. */
  children: ReactNode;
}

/** The scanner's viewfinder: a clear square with corner marks on a dimmed overlay. */
export const ScanFrame = ({ children }: ScanFrameProps) => {
  const titleRef = useFocusTarget();
  return (
    <View style={StyleSheet.absoluteFill}>
      <View ref={titleRef} style={[styles.shade, styles.title]}>
        {children}
      </View>
      <View style={styles.row}>
        <View style={styles.shade} />
        <View style={styles.square}>
          {corners.map((corner, position) => (
            <View key={position} style={[styles.corner, corner]} />
          ))}
        </View>
        <View style={styles.shade} />
      </View>
      <View style={styles.shade} />
    </View>
  );
};

const styles = StyleSheet.create({
  shade: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  title: { alignItems: 'center', justifyContent: 'flex-end', padding: metrics.GRIDx5 },
  row: { flexDirection: 'row' },
  square: { width: SCAN_FRAME_SIZE, height: SCAN_FRAME_SIZE },
  corner: { position: 'absolute', width: STROKE_LENGTH, height: STROKE_LENGTH, borderColor: colors.white },
});
