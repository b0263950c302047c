import type { StackNavigationOptions } from '@react-navigation/stack';

export type ScreenOptions = StackNavigationOptions & {
  /** Replaces the default action of the header's back button. */
  onBackPress?: () => void;
};
