import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { Animated, Pressable, StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { OVERLAY_COLOR } from '#/core/colors';
import metrics from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import { useModality } from './useModality';

export interface DialogContainerProps {
  show: boolean;
  /** Once the dialog has gone, whoever sent it away. */
  onDismissed?: () => void;
  dismissOnTouchOutside?: boolean;
  /** Dims the screen behind the dialog. */
  hasOverlay?: boolean;
  accessibilityLabel?: string;
  children?: ReactNode;
}

const FADE_DURATION = 100;

/** Fades in and out; `isPresent` until the last trace has gone. */
function useFade(isOpen: boolean, onHidden: () => void) {
  const [opacity] = useState(() => new Animated.Value(0));
  const [isPresent, setIsPresent] = useState(isOpen);
  if (isOpen && !isPresent) setIsPresent(true);

  const hide = useEffectEvent(() => {
    setIsPresent(false);
    onHidden();
  });
  useEffect(() => {
    if (!isPresent) return;
    const fade = Animated.timing(opacity, {
      toValue: isOpen ? 1 : 0,
      duration: FADE_DURATION,
      useNativeDriver: device.system !== 'web',
    });
    fade.start(({ finished }) => finished && !isOpen && hide());
    return () => fade.stop();
  }, [opacity, isOpen, isPresent]);
  return { opacity, isPresent };
}

/**
 * Lays a dialog over the screen it stands in. It is part of the screen and no window of its own, so that the
 * offline banner and what a screen places above it (from z-index 1001 on) stay in reach.
 */
export function DialogContainer({
  show,
  onDismissed,
  dismissOnTouchOutside = true,
  hasOverlay = true,
  accessibilityLabel,
  children,
}: DialogContainerProps) {
  const [isSentAway, setIsSentAway] = useState(false);
  if (isSentAway && !show) setIsSentAway(false);

  const isOpen = show && !isSentAway;
  const { opacity, isPresent } = useFade(isOpen, () => onDismissed?.());
  const sendAway = () => {
    if (dismissOnTouchOutside) setIsSentAway(true);
  };
  const ref = useModality(isOpen, sendAway);

  if (!isPresent) return null;
  return (
    <Animated.View
      ref={ref}
      role="dialog"
      aria-modal={hasOverlay}
      aria-label={accessibilityLabel}
      tabIndex={-1}
      onAccessibilityEscape={sendAway}
      style={[styles.container, { opacity }]}
    >
      <Pressable
        testID="overlay"
        accessible={false}
        tabIndex={-1}
        onPress={sendAway}
        style={[StyleSheet.absoluteFill, hasOverlay && styles.overlay]}
      />
      <SafeAreaView edges={['top', 'left', 'right']} style={styles.place}>
        {children}
      </SafeAreaView>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // Above a header's elevation, below that of a floating button.
  container: {
    ...StyleSheet.absoluteFill,
    zIndex: 1000,
    elevation: 5,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  overlay: { backgroundColor: OVERLAY_COLOR, opacity: metrics.OVERLAY_OPACITY },
  place: { flex: 1, justifyContent: 'center', pointerEvents: 'box-none' },
});
