import type { StackNavigationOptions } from '@react-navigation/stack';

export type ScreenOptions = StackNavigationOptions & {
  /** Replaces the default action of the header's back button. */
  onBackPress?: () => void;
};

/** Builds navigator options for a screen that uses the stack header. */
export const screenOptions = (options: ScreenOptions): StackNavigationOptions => options;
