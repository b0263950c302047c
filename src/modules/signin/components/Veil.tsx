import { useEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';

import { animate } from '#/kit/theme/animate';

interface VeilProps {
  color: string;
  isLifted: boolean;
}

const DURATION = 300;

/** Covers an image until it has loaded, so that it fades in. */
export function Veil({ color, isLifted }: VeilProps) {
  const [opacity] = useState(() => new Animated.Value(1));

  useEffect(() => {
    if (!isLifted) return;
    const fade = animate(opacity, {
      toValue: 0,
      duration: DURATION,
      isInteraction: false,
    });
    fade.start();
    return () => fade.stop();
  }, [opacity, isLifted]);

  return (
    <Animated.View style={[StyleSheet.absoluteFill, styles.veil, { backgroundColor: color, opacity }]} />
  );
}

const styles = StyleSheet.create({ veil: { pointerEvents: 'none' } });
