import type { StackNavigationOptions } from '@react-navigation/stack';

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
