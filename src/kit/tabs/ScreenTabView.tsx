import { memo, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { TabBar } from './TabBar';
import { TabView, type TabViewProps } from './TabView';
import type { TabRoute } from './TabView.types';

interface ScreenTabViewProps<Route extends TabRoute> extends Omit<TabViewProps<Route>, 'renderTabBar'> {
  tabStyle?: StyleProp<ViewStyle>;
}

type ScreenTabViewComponent = <Route extends TabRoute>(props: ScreenTabViewProps<Route>) => ReactNode;

export const ScreenTabView: ScreenTabViewComponent = memo(function ScreenTabView({
  tabStyle,
  ...props
}: ScreenTabViewProps<TabRoute>) {
  return <TabView {...props} renderTabBar={barProps => <TabBar {...barProps} tabStyle={tabStyle} />} />;
});
