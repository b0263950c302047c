import { Pressable, StyleSheet } from 'react-native';

import { OVERLAY_COLOR } from '#/core/colors';
import { metrics } from '#/kit/theme/metrics';

interface OverlayProps {
  isDimmed?: boolean;
  onPress: () => void;
}

/** What lies around a dialog, to press. Keyboard and screen reader have other ways out. */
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
