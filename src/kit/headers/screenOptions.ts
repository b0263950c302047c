import type { StackNavigationOptions } from '@react-navigation/stack';

export type ScreenOptions = StackNavigationOptions & {
  /** In place of going back when the header's back button is pressed. */
  onBackPress?: () => void;
};

/** The options of a screen under the stack's header, as the navigator takes them. */
export const screenOptions = (options: ScreenOptions): StackNavigationOptions => options;
