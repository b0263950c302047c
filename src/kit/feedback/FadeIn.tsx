/*
 * Runs one animated value from 0 to 1 after mounting and derives both the opacity and the vertical
 * offset from it, so the two stay in step.
 */
import { type PropsWithChildren, useEffect, useState } from 'react';
import { Animated, Easing, type StyleProp, type ViewStyle } from 'react-native';

import { animate } from '#/kit/theme/animate';
import { metrics } from '#/kit/theme/metrics';

interface FadeInProps extends PropsWithChildren {
  duration?: number;
  fromBelow?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Fades its children in when it mounts. */
export function FadeIn({
  duration = metrics.FADE_ANIMATION_DURATION,
  fromBelow = false,
  style,
  children,
}: FadeInProps) {
  // The lazy state keeps one value for the component's whole life, so a new render doesn't restart
  // the fade.
  const [progress] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const fade = animate(progress, {
      toValue: 1,
      duration,
      easing: Easing.out(Easing.cubic),
      isInteraction: false,
    });
    fade.start();
    return () => fade.stop();
  }, [progress, duration]);

  // Only the transform moves, not the layout, so neighbours stay in place while the children rise.
  const translateY = progress.interpolate({
    inputRange: [0, 1],
    outputRange: [fromBelow ? metrics.GRIDx8 : 0, 0],
  });
  return (
    <Animated.View style={[style, { opacity: progress, transform: [{ translateY }] }]}>
      {children}
    </Animated.View>
  );
}
