import { type ReactNode, type Ref, useEffect, useState } from 'react';
import { AccessibilityInfo, Animated, Easing, type StyleProp, type View, type ViewStyle } from 'react-native';

import { animate } from '#/kit/theme/animate';
import { metrics } from '#/kit/theme/metrics';

interface EntranceProps {
  ref?: Ref<View>;
  delay?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

const DISTANCE = 2 * metrics.GRIDx10;

/** Slides its content in each time it is shown, unless reduced motion is on. */
export function Entrance({ ref, delay = 0, style, children }: EntranceProps) {
  const [progress] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const rise = animate(progress, {
      toValue: 1,
      delay,
      duration: metrics.AUTHS_BUTTONS_ANIMATION_DURATION,
      easing: Easing.out(Easing.cubic),
      isInteraction: false,
    });
    let isShown = true;
    void AccessibilityInfo.isReduceMotionEnabled().then(isReduced => {
      if (isReduced) progress.setValue(1);
      else if (isShown) rise.start();
    });
    return () => {
      isShown = false;
      rise.stop();
    };
  }, [progress, delay]);

  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [DISTANCE, 0] });
  return (
    <Animated.View ref={ref} style={[style, { opacity: progress, transform: [{ translateY }] }]}>
      {children}
    </Animated.View>
  );
}
