import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { useScreenReader } from '#/kit/accessibility/useScreenReader';
import { Touchable } from '#/kit/buttons/Touchable';
import { animate } from '#/kit/theme/animate';
import { metrics } from '#/kit/theme/metrics';

interface CarouselProps<Item> {
  items: readonly Item[];
  /** Only the active slide may take the keyboard focus. */
  renderItem: (item: Item, isActive: boolean) => ReactNode;
  width: number;
  slideWidth: number;
  /** Milliseconds between automatic moves. Without it, or with a screen reader, the carousel stands still. */
  autoplayInterval?: number;
}

const SNAP_DURATION = 450;
const DRAG_SLOP = 10;
/** How far ahead a flick's velocity is projected, in seconds. */
const FLICK_REACH = 0.2;
const DOT_SIZE = 8;

const wrap = (page: number, count: number) => ((page % count) + count) % count;
const clampToNeighbour = (pages: number) => Math.max(-1, Math.min(1, pages));

function Dots({ count, active, onPress }: { count: number; active: number; onPress: () => void }) {
  if (count < 2) return <View style={styles.noDots} />;
  // Single dots are too small to hit, so the row is one button.
  return (
    <Touchable
      accessibilityLabel={`${i18n.t('next')} (${active + 1}/${count})`}
      onPress={onPress}
      style={styles.dots}
    >
      {Array.from({ length: count }, (_, index) => (
        <View key={index} style={[styles.dot, index !== active && styles.inactiveDot]} />
      ))}
    </Touchable>
  );
}

/** Looping slides with pagination dots. Slides are moved by transforms, so looping needs no copies of them. */
export function Carousel<Item>({
  items,
  renderItem,
  width,
  slideWidth,
  autoplayInterval,
}: CarouselProps<Item>) {
  // Counts on past both ends; `position` follows it.
  const [page, setPage] = useState(0);
  const [position] = useState(() => new Animated.Value(0));
  const [isDragging, setDragging] = useState(false);
  const hasScreenReader = useScreenReader();
  const count = items.length;
  const active = wrap(page, count);
  const stride = isRTLMode() ? -width : width;

  const snapTo = (target: number) => {
    setPage(target);
    animate(position, {
      toValue: target,
      duration: SNAP_DURATION,
      easing: Easing.out(Easing.cubic),
      isInteraction: false,
    }).start();
  };
  const autoplay = useEffectEvent(() => snapTo(page + 1));

  useEffect(() => {
    if (!autoplayInterval || count < 2 || isDragging || hasScreenReader) return;
    const timer = setTimeout(() => autoplay(), autoplayInterval);
    return () => clearTimeout(timer);
  }, [autoplayInterval, count, isDragging, hasScreenReader, page]);

  const drag = Gesture.Pan()
    .enabled(count > 1)
    .runOnJS(true)
    .activeOffsetX([-DRAG_SLOP, DRAG_SLOP])
    .failOffsetY([-DRAG_SLOP, DRAG_SLOP])
    .onStart(() => setDragging(true))
    .onUpdate(({ translationX }) => position.setValue(page - clampToNeighbour(translationX / stride)))
    .onEnd(({ translationX, velocityX }) => {
      setDragging(false);
      snapTo(page - Math.round(clampToNeighbour((translationX + velocityX * FLICK_REACH) / stride)));
    });

  /** Places a slide at its shortest distance around the loop. */
  const getOffset = (index: number) =>
    Animated.modulo(Animated.subtract(index + count / 2, position), count).interpolate({
      inputRange: [0, count],
      outputRange: [(-count / 2) * stride, (count / 2) * stride],
    });

  return (
    <View style={[styles.carousel, { width }]}>
      <GestureDetector gesture={drag} touchAction="pan-y">
        <View style={styles.track}>
          {items.map((item, index) => (
            <Animated.View
              key={index}
              aria-hidden={index !== active}
              style={[
                styles.slide,
                { start: (width - slideWidth) / 2, width: slideWidth },
                { transform: [{ translateX: getOffset(index) }] },
                // Browsers would turn the end of a mouse drag into a press.
                isDragging && styles.untouchable,
              ]}
            >
              {renderItem(item, index === active)}
            </Animated.View>
          ))}
        </View>
      </GestureDetector>
      <Dots count={count} active={active} onPress={() => snapTo(page + 1)} />
    </View>
  );
}

const FOCUS_RING_SPACE = 6;

const styles = StyleSheet.create({
  carousel: { flex: 1, alignSelf: 'center' },
  track: { flex: 1, overflow: 'hidden', marginVertical: -FOCUS_RING_SPACE },
  slide: { position: 'absolute', top: FOCUS_RING_SPACE, bottom: FOCUS_RING_SPACE },
  untouchable: { pointerEvents: 'none' },
  dots: { flexDirection: 'row', alignSelf: 'center', paddingHorizontal: metrics.GRIDx3, paddingVertical: 10 },
  noDots: { height: metrics.GRIDx4 },
  dot: {
    width: DOT_SIZE,
    height: DOT_SIZE,
    borderRadius: DOT_SIZE / 2,
    marginHorizontal: 3,
    backgroundColor: colors.heatherGrey,
  },
  inactiveDot: { opacity: 0.4, transform: [{ scale: 0.6 }] },
});
