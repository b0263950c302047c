import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

import type { ObjectiveLevel } from '../../types';
import { type Collapse, mix } from './collapse';
import { getHeights } from './heights';
import { getCaption, getFill, MARKER_INSET } from './levelProgress';

interface LevelProgressBarProps {
  data: ObjectiveLevel[];
  activeSlide: number;
  currentPoints: number;
  currentLevelId: number | null;
  width: number;
  collapse: Collapse;
}

interface SlidingRowProps {
  data: ObjectiveLevel[];
  position: SharedValue<number>;
  panelWidth: number;
  /** Screen readers skip the panels before and after this one. */
  activeSlide: number;
  renderPanel: (level: ObjectiveLevel, index: number) => ReactNode;
}

const SLIDE = { duration: 700 };
const MARKER_WIDTH = 2;
const LABEL_WIDTH = 2 * MARKER_INSET;

/** One panel per level, side by side, shifted so that the one at `position` is at the start. */
function SlidingRow({ data, position, panelWidth, activeSlide, renderPanel }: SlidingRowProps) {
  const stride = isRTLMode() ? panelWidth : -panelWidth;
  const shift = useAnimatedStyle(() => ({ transform: [{ translateX: position.get() * stride }] }));
  return (
    <Animated.View style={[styles.row, shift]}>
      {data.map((level, index) => (
        <View
          key={level.levelId}
          aria-hidden={index !== activeSlide}
          style={[styles.panel, { width: panelWidth }]}
        >
          {renderPanel(level, index)}
        </View>
      ))}
    </Animated.View>
  );
}

export function LevelProgressBar({
  data,
  activeSlide,
  currentPoints,
  currentLevelId,
  width,
  collapse,
}: LevelProgressBarProps) {
  const { primary } = useColors();
  const position = useSharedValue(0);
  useEffect(() => position.set(withTiming(activeSlide, SLIDE)), [position, activeSlide]);

  const heights = getHeights();
  const barStyle = useAnimatedStyle(() => ({ height: mix(collapse.get(), heights.bar, heights.bar / 2) }));
  const markersStyle = useAnimatedStyle(() => ({ opacity: 1 - collapse.get() }));
  const textsStyle = useAnimatedStyle(() => ({
    opacity: 1 - collapse.get(),
    height: mix(collapse.get(), heights.texts, 0),
  }));

  const renderFill = (level: ObjectiveLevel) => {
    const fill = getFill(level, currentPoints, width);
    return (
      <View style={[{ width: fill.width, backgroundColor: primary }, fill.isRounded && styles.roundedFill]} />
    );
  };
  const renderMarker = ({ pointsrequired }: ObjectiveLevel) => (
    <View
      style={[styles.marker, { backgroundColor: currentPoints >= pointsrequired ? colors.white : primary }]}
    />
  );
  const renderRequiredPoints = ({ pointsrequired }: ObjectiveLevel) => (
    <ThemedText size="s" align="center" color={primary} numberOfLines={2} style={styles.label}>
      {`${pointsrequired} ${i18n.t('points', { count: pointsrequired })}`}
    </ThemedText>
  );
  const renderCaption = (level: ObjectiveLevel, index: number) => (
    <ThemedText size="s" align="center" numberOfLines={2} style={styles.caption}>
      {getCaption(level, data[index + 1], currentPoints, level.levelId === currentLevelId)}
    </ThemedText>
  );

  const row = { data, position, activeSlide };
  return (
    <View style={{ width }}>
      <Animated.View style={[styles.bar, barStyle]}>
        <SlidingRow {...row} panelWidth={width} renderPanel={renderFill} />
        <Animated.View style={[StyleSheet.absoluteFill, markersStyle]}>
          <SlidingRow {...row} panelWidth={width - LABEL_WIDTH} renderPanel={renderMarker} />
        </Animated.View>
      </Animated.View>
      <Animated.View style={[styles.texts, textsStyle]}>
        <SlidingRow {...row} panelWidth={width - LABEL_WIDTH} renderPanel={renderRequiredPoints} />
        <SlidingRow {...row} panelWidth={width} renderPanel={renderCaption} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { position: 'absolute', top: 0, bottom: 0, start: 0, flexDirection: 'row' },
  panel: { flexDirection: 'row' },
  bar: { overflow: 'hidden', backgroundColor: 'rgba(50,50,93,0.04)' },
  roundedFill: {
    borderTopEndRadius: metrics.BORDER_RADIUS_ROUNDED,
    borderBottomEndRadius: metrics.BORDER_RADIUS_ROUNDED,
  },
  marker: { width: MARKER_WIDTH, marginStart: MARKER_INSET - MARKER_WIDTH / 2 },
  texts: { overflow: 'hidden' },
  label: { width: LABEL_WIDTH, marginTop: metrics.GRIDx1 },
  caption: { flex: 1, marginHorizontal: LABEL_WIDTH, marginTop: metrics.GRIDx1 },
});
