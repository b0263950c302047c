import { memo } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated';

import { isRTLMode } from '#/core/i18n/locales';
import { metrics } from '#/kit/theme/metrics';
import { ThemedSurface } from '#/kit/theme/ThemedSurface';

import type { NavigationState } from './TabView.types';

interface TabBarIndicatorProps {
  navigationState: NavigationState;
  /** The bar's width; 0 until measured. */
  layoutWidth: number;
  /** The width of one tab. */
  width: number;
  getTabWidth: (index: number) => number;
  position: SharedValue<number>;
  style?: StyleProp<ViewStyle>;
}

/** Where each tab starts. */
function getOffsets(count: number, getTabWidth: (index: number) => number): number[] {
  const offsets = [0];
  for (let index = 1; index < count; index += 1) {
    offsets.push((offsets[index - 1] ?? 0) + getTabWidth(index - 1));
  }
  return offsets;
}

/** The line under the current tab, which moves with the pages. */
export const TabBarIndicator = memo(function TabBarIndicator({
  navigationState: { index, routes },
  layoutWidth,
  width,
  getTabWidth,
  position,
  style,
}: TabBarIndicatorProps) {
  const offsets = getOffsets(routes.length, getTabWidth);
  const sign = isRTLMode() ? -1 : 1;

  const slide = useAnimatedStyle(() => {
    if (offsets.length < 2) return { transform: [{ translateX: 0 }] };
    const offset = interpolate(position.get(), [...offsets.keys()], offsets, Extrapolation.CLAMP);
    return { transform: [{ translateX: sign * offset }] };
  });
  const place = layoutWidth
    ? [{ width, start: 0 }, slide]
    : { width: `${100 / routes.length}%` as const, start: `${(100 / routes.length) * index}%` as const };
  return (
    <Animated.View style={[styles.box, place, style]}>
      <ThemedSurface style={styles.line} />
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  box: { position: 'absolute', bottom: 0, height: 2, paddingHorizontal: metrics.GRIDx4 },
  line: { flex: 1 },
});
