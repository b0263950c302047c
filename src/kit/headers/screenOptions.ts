import type { StackCardStyleInterpolator, StackNavigationOptions } from '@react-navigation/stack';

import { device } from '#/platform/device';

export type ScreenOptions = StackNavigationOptions & {
  /** Replaces the default action of the header's back button. */
  onBackPress?: () => void;
};

/**
 * How far from the edge an iPhone's swipe back may start. With the default of 50 points, it would also take drags of
 * a page's own content, such as a zoomed picture or a time bar.
 */
export const SWIPE_BACK = { gestureResponseDistance: 20 };

/** For a stack inside a tab. Without `flex: 1`, a screen grows with its content in the browser. */
export const tabStackOptions: StackNavigationOptions = {
  ...SWIPE_BACK,
  headerShown: false,
  cardStyle: { flex: 1 },
};

/**
 * Devices keep the last values of a native animation when React removes its styles, so a page that another screen's
 * animation had moved aside would stay there. Animated styles that never change bring it back.
 */
const keepInPlace: StackCardStyleInterpolator = ({ current: { progress } }) => ({
  cardStyle: {
    opacity: progress.interpolate({ inputRange: [0, 1], outputRange: [1, 1] }),
    transform: [{ translateX: progress.interpolate({ inputRange: [0, 1], outputRange: [0, 0] }) }],
  },
});

/** For a screen that opens at once in a stack with animated ones. In browsers, a transform breaks fixed positions. */
export const WITHOUT_ANIMATION: StackNavigationOptions = {
  animation: 'none',
  ...(device.system !== 'web' && { cardStyleInterpolator: keepInPlace }),
};
