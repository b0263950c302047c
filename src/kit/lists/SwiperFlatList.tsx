import { memo, useEffect, useMemo, useRef } from 'react';
import { type FlatListProps, PixelRatio, type ScrollViewProps } from 'react-native';

import { isRTLMode } from '#/core/i18n/locales';
import { useDebouncedCallback } from '#/kit/forms/useDebouncedCallback';
import { device } from '#/platform/device';

import { List, type ListProps } from './List';

interface SlideProps {
  currentIndex: number;
  /** Called with the visible slide's index. */
  setCurrentIndex: (index: number) => void;
  /** The width of a slide. */
  snapToInterval: number;
  scrollToSlide: (index: number) => void;
  onScrollBeginDrag?: ScrollViewProps['onScrollBeginDrag'];
}

interface SwiperFlatListProps<Slide>
  extends SlideProps, Omit<ListProps<Slide>, 'data' | 'listRef' | 'renderItem' | keyof SlideProps> {
  slides: Slide[];
  renderItem: NonNullable<FlatListProps<Slide>['renderItem']>;
  flatListRef?: ListProps<Slide>['listRef'];
}

const IS_WEB = device.system === 'web';
const LAYOUT_DELAY = 5;
const SETTLE_DELAY = 200;
/** How far a visible slide may be from its place, in slides. */
const TOLERANCE = 0.1;

/** Browsers don't say what causes a scroll. */
const DEFAULT_CAUSE = IS_WEB ? 'swipe' : 'other';

/**
 * Reports the visible slide. Only a swipe changes the current slide at once. Other scrolls are corrected when they have
 * stopped:
 * - Screen readers scroll by the width of the list instead of a slide, and React Native snaps only after a swipe.
 * - When a phone is turned, the list first shows other slides, because its position belongs to the old width. Android
 *   may even run a scroll command before the new layout. So the list returns to the current slide.
 */
function useSlidePosition({
  currentIndex,
  setCurrentIndex,
  snapToInterval,
  scrollToSlide,
  onScrollBeginDrag,
}: SlideProps): ScrollViewProps {
  const cause = useRef<'swipe' | 'turn' | 'other'>(DEFAULT_CAUSE);
  const visibleIndex = useRef(-1);

  const settle = useDebouncedCallback((nearest: number) => {
    const target = cause.current === 'turn' ? currentIndex : nearest;
    // If the list has to move, its next scroll event tells whether it got there.
    if (nearest === target) cause.current = DEFAULT_CAUSE;
    setCurrentIndex(target);
    scrollToSlide(target);
  }, SETTLE_DELAY);

  // Browsers need no correction after the first layout. It would undo an early swipe.
  const settledWidth = useRef(IS_WEB ? snapToInterval : undefined);
  useEffect(() => {
    if (settledWidth.current === snapToInterval) return;
    settledWidth.current = snapToInterval;
    cause.current = 'turn';
    // At the first slide, a turn may cause no scroll event.
    settle.run(0);
  }, [snapToInterval, settle]);

  return {
    onScrollBeginDrag(event) {
      cause.current = 'swipe';
      visibleIndex.current = -1;
      settle.cancel();
      onScrollBeginDrag?.(event);
    },
    onMomentumScrollEnd() {
      if (cause.current === 'swipe') cause.current = DEFAULT_CAUSE;
    },
    onScroll({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) {
      // Browsers report the end of a scroll late. If another screen has covered the list by then, its position is 0.
      if (layoutMeasurement.width === 0) return;
      const { x } = contentOffset;
      const isFromLeft = isRTLMode() && !IS_WEB;
      const offset = isFromLeft ? contentSize.width - layoutMeasurement.width - x : x;
      const position = offset / snapToInterval;
      const nearest = Math.round(position);
      if (cause.current !== 'swipe') {
        settle.run(nearest);
        return;
      }
      // An animated scroll starts at a slide that is no longer the current one.
      const lastIndex = visibleIndex.current;
      visibleIndex.current = Math.abs(position - nearest) < TOLERANCE ? nearest : -1;
      if (visibleIndex.current >= 0 && visibleIndex.current !== lastIndex) setCurrentIndex(nearest);
    },
  };
}

/**
 * Android truncates `snapToInterval` to whole pixels, and the error grows with each slide. It truncates each of these
 * offsets as well, so half a pixel is added to round them.
 */
function useSnapOffsets(count: number, slideWidth: number) {
  return useMemo(() => {
    if (device.system !== 'android') return undefined;
    const halfPixel = 0.5 / PixelRatio.get();
    return Array.from({ length: count }, (_, index) => index * slideWidth + halfPixel);
  }, [count, slideWidth]);
}

function BaseSwiperFlatList<Slide>({
  slides,
  currentIndex,
  setCurrentIndex,
  scrollToSlide,
  flatListRef,
  ...props
}: SwiperFlatListProps<Slide>) {
  const scrollHandlers = useSlidePosition({ ...props, currentIndex, setCurrentIndex, scrollToSlide });
  return (
    <List
      {...props}
      {...scrollHandlers}
      data={slides}
      listRef={flatListRef}
      horizontal
      bounces={false}
      disableIntervalMomentum
      decelerationRate="fast"
      snapToOffsets={useSnapOffsets(slides.length, props.snapToInterval)}
      onScrollToIndexFailed={({ index }) => {
        setTimeout(() => scrollToSlide(index), LAYOUT_DELAY);
      }}
    />
  );
}

// `memo` drops the generic item type.
export const SwiperFlatList = memo(BaseSwiperFlatList) as typeof BaseSwiperFlatList;
