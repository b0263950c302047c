import { StyleSheet, View, type ViewStyle } from 'react-native';

import colors from '#/core/colors';
import { device } from '#/platform/device';

const SIZE = device.isTablet ? 300 : 200;
const STROKE_LENGTH = device.isTablet ? 45 : 30;

const corners: ViewStyle[] = [
  { top: 0, left: 0, borderTopWidth: 1, borderLeftWidth: 1 },
  { top: 0, right: 0, borderTopWidth: 1, borderRightWidth: 1 },
  { bottom: 0, left: 0, borderBottomWidth: 1, borderLeftWidth: 1 },
  { bottom: 0, right: 0, borderBottomWidth: 1, borderRightWidth: 1 },
];

/** Shows where to hold the code: a square of which only the corners are drawn. */
export const ScanFrame = () => (
  <View style={styles.square}>
    {corners.map((corner, position) => (
      <View key={position} style={[styles.corner, corner]} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  square: { width: SIZE, height: SIZE },
  corner: { position: 'absolute', width: STROKE_LENGTH, height: STROKE_LENGTH, borderColor: colors.white },
});
