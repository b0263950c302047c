import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { useFocusTarget } from '#/kit/accessibility/useFocusTarget';
import { ThemedText } from '#/kit/text/ThemedText';
import { animate } from '#/kit/theme/animate';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

interface LoginWaitingLabelProps {
  label?: string;
}

const PULSE_DURATION = 1000;
const BUBBLE_SIZE = 8;
const BUBBLES = [0, 1, 2];

/** Loops between 0 and 1. */
function usePulse() {
  const [pulse] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const swing = (toValue: number) =>
      animate(pulse, {
        toValue,
        duration: PULSE_DURATION / 2,
        easing: Easing.out(Easing.ease),
        // An endless animation must not block InteractionManager.
        isInteraction: false,
      });
    const loop = Animated.loop(Animated.sequence([swing(1), swing(0)]));
    loop.start();
    return () => loop.stop();
  }, [pulse]);
  return pulse;
}

/** The dots light up in turn. */
const getBubbleOpacity = (pulse: Animated.Value, position: number) =>
  pulse.interpolate({
    inputRange: [0, 0.5, 1],
    outputRange: BUBBLES.map(lit => (lit === position ? 1 : 0.3)),
  });

export function LoginWaitingLabel({ label }: LoginWaitingLabelProps) {
  const { loginFontColor } = useColors();
  const pulse = usePulse();
  const ref = useFocusTarget();

  return (
    <View ref={ref} role="status" collapsable={false} style={styles.column}>
      {label && (
        <Animated.View style={{ opacity: pulse.interpolate({ inputRange: [0, 1], outputRange: [1, 0.6] }) }}>
          <ThemedText size="l" weight="bold" color={loginFontColor}>
            {label}
          </ThemedText>
        </Animated.View>
      )}
      <View accessible role="progressbar" aria-label={i18n.t('loading')} style={styles.bubbles}>
        {BUBBLES.map(position => (
          <Animated.View
            key={position}
            style={[
              styles.bubble,
              { backgroundColor: loginFontColor, opacity: getBubbleOpacity(pulse, position) },
            ]}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: metrics.GRIDx4, paddingTop: metrics.GRIDx8 },
  bubbles: { flexDirection: 'row', gap: BUBBLE_SIZE },
  bubble: { width: BUBBLE_SIZE, height: BUBBLE_SIZE, borderRadius: BUBBLE_SIZE / 2 },
});
