import { Pressable, StyleSheet } from 'react-native';

import { OVERLAY_COLOR } from '#/core/colors';
import { metrics } from '#/kit/theme/metrics';

interface OverlayProps {
  isDimmed?: boolean;
  onPress: () => void;
}

/** A dialog's pressable backdrop. Keyboard and screen reader users close the dialog by other means. */
export const Overlay = ({ isDimmed = true, onPress }: OverlayProps) => (
  <Pressable
    testID="overlay"
    accessible={false}
    tabIndex={-1}
    onPress={onPress}
    style={[StyleSheet.absoluteFill, isDimmed && styles.dimmed]}
  />
);

const styles = StyleSheet.create({
  dimmed: { backgroundColor: OVERLAY_COLOR, opacity: metrics.OVERLAY_OPACITY },
});
