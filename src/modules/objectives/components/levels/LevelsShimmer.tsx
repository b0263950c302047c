import { useEffect } from 'react';
import { type DimensionValue, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { metrics } from '#/kit/theme/metrics';

import { IMAGE_SIZE } from './collapse';
import { getTotalHeight } from './heights';

const UNIT = metrics.GRIDx1;
const IMAGE_SCALES = [0.7, 0.7, 1, 0.7, 0.7];

const getShape = (width: DimensionValue, height: number, borderRadius: number) => ({
  width,
  height,
  borderRadius,
  backgroundColor: colors.catskillWhite,
});

/** The outline of the levels header while it loads. */
export function LevelsShimmer() {
  const opacity = useSharedValue(1);
  useEffect(() => opacity.set(withRepeat(withTiming(0.4, { duration: 700 }), -1, true)), [opacity]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  return (
    <Animated.View
      role="progressbar"
      aria-label={i18n.t('loading')}
      style={[styles.column, { height: getTotalHeight() }, pulse]}
    >
      <View style={styles.images}>
        {IMAGE_SCALES.map((scale, index) => (
          <View
            key={index}
            style={[getShape(IMAGE_SIZE, IMAGE_SIZE, IMAGE_SIZE / 2), { transform: [{ scale }] }]}
          />
        ))}
      </View>
      <View style={getShape(42 * UNIT, 5 * UNIT, 3 * UNIT)} />
      <View style={getShape(16 * UNIT, 3 * UNIT, 3 * UNIT)} />
      <View style={getShape('100%', 4 * UNIT, 0)} />
      <View style={styles.labels}>
        <View style={getShape(9 * UNIT, 2 * UNIT, UNIT)} />
        <View style={getShape(26 * UNIT, 3 * UNIT, 2 * UNIT)} />
        <View style={getShape(9 * UNIT, 2 * UNIT, UNIT)} />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  column: {
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingTop: 3 * UNIT,
    paddingBottom: 2 * UNIT,
  },
  images: { flexDirection: 'row', gap: UNIT },
  labels: {
    flexDirection: 'row',
    alignSelf: 'stretch',
    justifyContent: 'space-between',
    paddingHorizontal: 3 * UNIT,
  },
});
