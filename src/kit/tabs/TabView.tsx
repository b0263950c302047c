import { type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { isRTLMode } from '#/core/i18n/locales';
import { device } from '#/platform/device';

import { TabPage } from './TabPage';
import type { NavigationState, TabBarProps, TabRoute } from './tabViewTypes';

export interface TabViewProps<Route extends TabRoute> {
  navigationState: NavigationState<Route>;
  renderScene(scene: { route: Route }): ReactNode;
  onIndexChange: (index: number) => void;
  renderTabBar: (props: TabBarProps) => ReactNode;
  initialLayout?: { width?: number };
  /** Builds a scene when its tab is first shown; it stays from then on. */
  lazy?: boolean;
  renderLazyPlaceholder?(scene: { route: Route }): ReactNode;
  swipeEnabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

const SLIDE = { duration: 250 };
const ELASTICITY = 0.15;
/** How far ahead, in seconds, a released page looks for its resting place. */
const FLING_TIME = 0.2;

/** A browser scrolls by touch on its own, and ends the drag of a mouse as a press on what lies under it. */
const canSwipe = device.system !== 'web';

/** The keys of the routes that have been current. */
function useVisited(key: string | undefined): Set<string> {
  const [visited, setVisited] = useState(() => new Set(key ? [key] : []));
  if (key && !visited.has(key)) setVisited(new Set([...visited, key]));
  return visited;
}

/** Pages side by side under a bar of tabs: a tab or a swipe leads from one to the other. */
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
  const window = useWindowDimensions();
  const [width, setWidth] = useState(initialLayout?.width || window.width);
  const visited = useVisited(routes[index]?.key);

  const position = useSharedValue(index);
  const positionBefore = useSharedValue(index);
  useEffect(() => {
    position.set(withTiming(index, SLIDE));
  }, [position, index]);

  const last = routes.length - 1;
  const sign = isRTLMode() ? 1 : -1;
  const changeIndex = (next: number) => {
    if (next !== index) onIndexChange(next);
  };
  const swipe = Gesture.Pan()
    .enabled(swipeEnabled && last > 0 && canSwipe)
    .activeOffsetX([-12, 12])
    .failOffsetY([-12, 12])
    .onStart(() => {
      positionBefore.set(position.get());
    })
    .onUpdate(({ translationX }) => {
      const wanted = positionBefore.get() + (sign * translationX) / width;
      const allowed = Math.max(0, Math.min(wanted, last));
      position.set(allowed + (wanted - allowed) * ELASTICITY);
    })
    .onEnd(({ velocityX }) => {
      const aim = Math.round(position.get() + (sign * velocityX * FLING_TIME) / width);
      const next = Math.max(0, index - 1, Math.min(aim, index + 1, last));
      position.set(withTiming(next, SLIDE));
      scheduleOnRN(changeIndex, next);
    });

  const slide = useAnimatedStyle(() => ({ transform: [{ translateX: sign * position.get() * width }] }));
  return (
    <View style={[styles.view, style]}>
      {renderTabBar({ navigationState, position, onTabPress: changeIndex })}
      <GestureDetector gesture={swipe}>
        <View style={styles.frame} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
          <Animated.View style={[styles.pages, slide]}>
            {routes.map((route, page) => (
              <TabPage
                key={route.key}
                index={page}
                isCurrent={page === index}
                width={width}
                position={position}
              >
                {!lazy || visited.has(route.key)
                  ? renderScene({ route })
                  : renderLazyPlaceholder?.({ route })}
              </TabPage>
            ))}
          </Animated.View>
        </View>
      </GestureDetector>
    </View>
  );
}

const styles = StyleSheet.create({
  view: { flex: 1 },
  frame: { flex: 1, overflow: 'hidden' },
  pages: { flex: 1 },
});
