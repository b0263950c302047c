import { Animated } from 'react-native';

import { device } from '#/platform/device';

type Timing = Omit<Animated.TimingAnimationConfig, 'useNativeDriver'>;

/** `Animated.timing` without work for the JavaScript thread. Browsers have no native driver. */
export const animate = (value: Animated.Value, config: Timing) =>
  Animated.timing(value, { ...config, useNativeDriver: device.system !== 'web' });
