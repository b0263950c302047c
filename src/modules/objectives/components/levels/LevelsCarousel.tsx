import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { colors } from '#/core/colors';
import { isRTLMode } from '#/core/i18n/locales';
import { Touchable } from '#/kit/buttons/Touchable';
import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';
import { useColors } from '#/kit/theme/customization';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import type { ObjectiveLevel } from '../../types';
import { type Collapse, IMAGE_SIZE, mix } from './collapse';
import { getHeights, STAR_SIZE } from './heights';

interface LevelsCarouselProps {
  levels: ObjectiveLevel[];
  /** The learner's level; -1 below the first. */
  currentIndex: number;
  activeSlide: number;
  onActivate: (index: number) => void;
  collapse: Collapse;
}

interface LevelSlideProps extends Pick<LevelsCarouselProps, 'currentIndex' | 'collapse'> {
  level: ObjectiveLevel;
  index: number;
  position: SharedValue<number>;
  focusable: boolean;
  onPress: () => void;
}

const SLIDE_WIDTH = 18 * metrics.GRIDx1;
const STRIDE = isRTLMode() ? -SLIDE_WIDTH : SLIDE_WIDTH;
const SIDE_SCALE = 0.8;
const DRAG_SLOP = 10;
const SNAP = { duration: 300 };
const SNAP_DELAY = device.system === 'ios' ? 0 : 150;
const ACTIVATION_DELAY = 300;
/** How far ahead a swipe's velocity is projected, in seconds. */
const MOMENTUM = device.system === 'ios' ? 0.2 : 0;

function LevelSlide({ level, index, currentIndex, position, collapse, focusable, onPress }: LevelSlideProps) {
  const { primary } = useColors();
  const place = useAnimatedStyle(() => {
    const distance = index - position.get();
    const scale = mix(Math.min(Math.abs(distance), 1), 1, SIDE_SCALE) * mix(collapse.get(), 1, 0.5);
    return { transform: [{ translateX: distance * STRIDE }, { scale }] };
  });
  return (
    <Animated.View style={[styles.slide, place]}>
      <Touchable
        accessibilityLabel={level.level}
        focusable={focusable}
        onPress={onPress}
        style={styles.button}
      >
        <ImageWithPlaceholder
          rounded
          source={level.objectiveLevelImgUrl ? { uri: level.objectiveLevelImgUrl } : null}
          width={IMAGE_SIZE}
          height={IMAGE_SIZE}
          placeholderIconName="trophy-solid"
          style={index > currentIndex && styles.unreached}
        />
        {index === currentIndex && (
          <View style={styles.star}>
            <Icon name="star-rounded" size={STAR_SIZE} color={primary} />
          </View>
        )}
      </Touchable>
    </Animated.View>
  );
}

/** The level images, snapping to the centre. */
export function LevelsCarousel({
  levels,
  currentIndex,
  activeSlide,
  onActivate,
  collapse,
}: LevelsCarouselProps) {
  const position = useSharedValue(activeSlide);
  const dragStart = useSharedValue(0);
  const [isDragging, setIsDragging] = useState(false);
  const timers = useRef<ReturnType<typeof setTimeout>[]>([]);
  const lastIndex = levels.length - 1;

  useEffect(() => () => timers.current.forEach(clearTimeout), []);

  const press = (index: number) => {
    // Browsers turn the end of a mouse drag into a press.
    if (isDragging) return;
    timers.current.forEach(clearTimeout);
    timers.current = [
      setTimeout(() => position.set(withTiming(index, SNAP)), SNAP_DELAY),
      setTimeout(() => onActivate(index), ACTIVATION_DELAY),
    ];
  };

  const drag = Gesture.Pan()
    .activeOffsetX([-DRAG_SLOP, DRAG_SLOP])
    .onStart(() => {
      dragStart.set(position.get());
      scheduleOnRN(setIsDragging, true);
    })
    .onUpdate(({ translationX }) => {
      position.set(Math.min(Math.max(dragStart.get() - translationX / STRIDE, -0.4), lastIndex + 0.4));
    })
    .onEnd(({ velocityX }) => {
      const target = Math.min(
        Math.max(Math.round(position.get() - (velocityX * MOMENTUM) / STRIDE), 0),
        lastIndex,
      );
      const snap = withTiming(target, SNAP, finished => {
        if (finished) scheduleOnRN(setIsDragging, false);
      });
      position.set(snap);
      scheduleOnRN(onActivate, target);
    });

  const { carousel } = getHeights();
  const size = useAnimatedStyle(() => ({ height: mix(collapse.get(), 1, 0.5) * carousel }));

  return (
    <GestureDetector gesture={drag} touchAction="pan-y">
      <Animated.View style={[styles.track, size]}>
        <View style={styles.centre}>
          {levels.map((level, index) => (
            <LevelSlide
              key={level.levelId}
              {...{ level, index, currentIndex, position, collapse }}
              // Browsers would scroll the whole header sideways to reveal a focused slide that is off screen.
              focusable={Math.abs(index - activeSlide) <= 1}
              onPress={() => press(index)}
            />
          ))}
        </View>
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  track: { alignSelf: 'stretch' },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  slide: { position: 'absolute' },
  button: { alignItems: 'center', borderRadius: IMAGE_SIZE / 2 },
  unreached: { opacity: 0.5 },
  star: {
    position: 'absolute',
    bottom: -STAR_SIZE / 2,
    padding: 2,
    borderRadius: STAR_SIZE,
    backgroundColor: colors.white,
  },
});
