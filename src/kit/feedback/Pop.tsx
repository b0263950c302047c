/*
 * Plays a short scale animation at mount by mapping one value, which runs from 0 to 1, to the
 * steps of the chosen effect.
 */
import { type PropsWithChildren, useEffect, useState } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';

import { animate } from '#/kit/theme/animate';

/**
 * The scales at 0, 45, 75 and 100% of the progress, so an effect needs exactly four. Ending at 1
 * leaves the children at their natural size.
 */
const SCALES = { bounceIn: [0.3, 1.15, 0.95, 1], pulse: [1, 1.25, 1.1, 1] };

interface PopProps extends PropsWithChildren {
  effect?: keyof typeof SCALES;
  duration?: number;
  style?: StyleProp<ViewStyle>;
}

/** Scales its children once when it mounts, to confirm a press. */
export function Pop({ effect = 'bounceIn', duration = 250, style, children }: PopProps) {
  const [progress] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const animation = animate(progress, {
      toValue: 1,
      duration,
      isInteraction: false,
    });
    animation.start();
    return () => animation.stop();
  }, [progress, duration]);

  const scale = progress.interpolate({ inputRange: [0, 0.45, 0.75, 1], outputRange: SCALES[effect] });
  return <Animated.View style={[style, { transform: [{ scale }] }]}>{children}</Animated.View>;
}
