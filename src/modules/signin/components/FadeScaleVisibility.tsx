import { type ReactNode, useEffect, useState } from 'react';
import { Animated, type StyleProp, type ViewProps, type ViewStyle } from 'react-native';

import { animate } from '#/kit/theme/animate';

interface FadeScaleVisibilityProps extends Omit<ViewProps, 'style'> {
  visible: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

const DURATION = 100;

/** Fades its content in and out. Hidden content is unmounted, so it can't be pressed. */
export function FadeScaleVisibility({ visible, style, children, ...props }: FadeScaleVisibilityProps) {
  const [visibility] = useState(() => new Animated.Value(visible ? 1 : 0));
  const [isPresent, setIsPresent] = useState(visible);
  if (visible && !isPresent) setIsPresent(true);

  useEffect(() => {
    const fade = animate(visibility, { toValue: visible ? 1 : 0, duration: DURATION });
    fade.start(({ finished }) => finished && setIsPresent(visible));
    return () => fade.stop();
  }, [visibility, visible]);

  const scale = visibility.interpolate({ inputRange: [0, 1], outputRange: [1.1, 1] });
  return (
    <Animated.View {...props} style={[{ opacity: visibility, transform: [{ scale }] }, isPresent && style]}>
      {isPresent && children}
    </Animated.View>
  );
}
