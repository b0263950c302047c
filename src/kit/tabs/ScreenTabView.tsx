import type { StyleProp, ViewStyle } from 'react-native';

import { TabBar } from './TabBar';
import { TabView, type TabViewProps } from './TabView';
import type { TabRoute } from './tabViewTypes';

interface ScreenTabViewProps<Route extends TabRoute> extends Omit<TabViewProps<Route>, 'renderTabBar'> {
  tabStyle?: StyleProp<ViewStyle>;
}

/** The tabs under the header of a screen. */
export function ScreenTabView<Route extends TabRoute>({ tabStyle, ...props }: ScreenTabViewProps<Route>) {
  return <TabView {...props} renderTabBar={barProps => <TabBar {...barProps} tabStyle={tabStyle} />} />;
}
