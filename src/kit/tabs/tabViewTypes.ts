import type { SharedValue } from 'react-native-reanimated';

export interface TabRoute {
  key: string;
  title?: string;
}

export interface NavigationState<Route extends TabRoute = TabRoute> {
  index: number;
  routes: Route[];
}

/** What the tab view hands to its bar. */
export interface TabBarProps {
  navigationState: NavigationState;
  /** The current tab's index, with a fraction while the pages move. */
  position: SharedValue<number>;
  onTabPress: (index: number) => void;
}
