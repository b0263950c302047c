import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';

import { TabPages } from './TabPages';
import type { NavigationState, TabBarProps, TabRoute } from './TabView.types';

export interface TabViewProps<Route extends TabRoute> {
  navigationState: NavigationState<Route>;
  renderScene(scene: { route: Route }): ReactNode;
  onIndexChange: (index: number) => void;
  renderTabBar: (props: TabBarProps) => ReactNode;
  initialLayout?: { width?: number };
  /** Mounts a scene when its tab is first shown, then keeps it mounted. */
  lazy?: boolean;
  renderLazyPlaceholder?(scene: { route: Route }): ReactNode;
  swipeEnabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The keys of the routes visited so far. */
function useVisited(key: string | undefined): Set<string> {
  const [visited, setVisited] = useState(() => new Set(key ? [key] : []));
  if (key && !visited.has(key)) setVisited(new Set([...visited, key]));
  return visited;
}

/** Swipeable pages under a tab bar. */
export function TabView<Route extends TabRoute>({
  navigationState,
  renderScene,
  onIndexChange,
  renderTabBar,
  initialLayout,
  lazy = false,
  renderLazyPlaceholder,
  swipeEnabled = true,
  style,
}: TabViewProps<Route>) {
  const { index, routes } = navigationState;
  const visited = useVisited(routes[index]?.key);
  const position = useSharedValue(index);

  const pages = routes.map(route => ({
    key: route.key,
    content: !lazy || visited.has(route.key) ? renderScene({ route }) : renderLazyPlaceholder?.({ route }),
  }));
  const changeIndex = (next: number) => {
    if (next !== index) onIndexChange(next);
  };
  return (
    <View style={[styles.view, style]}>
      {renderTabBar({ navigationState, position, onTabPress: changeIndex })}
      <TabPages
        index={index}
        position={position}
        initialWidth={initialLayout?.width}
        swipeEnabled={swipeEnabled}
        onIndexChange={changeIndex}
        pages={pages}
      />
    </View>
  );
}

const styles = StyleSheet.create({ view: { flex: 1 } });
