import type { ReactNode } from 'react';
import type { SharedValue } from 'react-native-reanimated';

export interface TabRoute {
  key: string;
  title?: string;
}

export interface NavigationState<Route extends TabRoute = TabRoute> {
  index: number;
  routes: Route[];
}

export interface TabBarProps {
  navigationState: NavigationState;
  /** The current tab's index, with a fraction while the pages move. */
  position: SharedValue<number>;
  onTabPress: (index: number) => void;
}

export interface TabPagesProps {
  index: number;
  /** Updated by the pages. */
  position: SharedValue<number>;
  initialWidth?: number;
  swipeEnabled: boolean;
  onIndexChange: (index: number) => void;
  pages: { key: string; content: ReactNode }[];
}
