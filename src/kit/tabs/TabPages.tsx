import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { isRTLMode } from '#/core/i18n/locales';

import type { TabPagesProps } from './TabView.types';

const SLIDE = { duration: 250 };
const ELASTICITY = 0.15;
/** How far ahead, in seconds, the release velocity is projected to pick a page. */
const FLING_TIME = 0.2;

/** Horizontally swipeable pages. */
export function TabPages({
  index,
  position,
  initialWidth,
  swipeEnabled,
  onIndexChange,
  pages,
}: TabPagesProps) {
  const window = useWindowDimensions();
  const [width, setWidth] = useState(initialWidth || window.width);
  const positionBefore = useSharedValue(index);

  useEffect(() => {
    position.set(withTiming(index, SLIDE));
  }, [position, index]);

  const last = pages.length - 1;
  const sign = isRTLMode() ? 1 : -1;
  const swipe = Gesture.Pan()
    .withTestId('pages')
    .enabled(swipeEnabled && last > 0)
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
      scheduleOnRN(onIndexChange, next);
    });

  const slide = useAnimatedStyle(() => ({ transform: [{ translateX: sign * position.get() * width }] }));
  return (
    <GestureDetector gesture={swipe}>
      <View style={styles.frame} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
        {/* As wide as all pages, because Android ignores touches outside a view's bounds. */}
        <Animated.View style={[styles.row, { width: pages.length * width }, slide]}>
          {pages.map(({ key, content }, place) => (
            <View key={key} aria-hidden={place !== index} style={{ width }}>
              {content}
            </View>
          ))}
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  row: { flex: 1, flexDirection: 'row' },
});
