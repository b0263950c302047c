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

const LAYOUT_DELAY = 5;
const SETTLE_DELAY = 200;
/** How far a visible slide may be from its place, in slides. */
const TOLERANCE = 0.1;

/**
 * Reports the visible slide, and keeps the list on one:
 * - Screen readers scroll by the width of the list instead of a slide, and React Native snaps only after a swipe.
 * - When a phone is turned, the list first shows other slides, because its position belongs to the old width. Android
 *   may even run a scroll command before the new layout. So the list returns to the current slide once it has stopped.
 */
function useSlidePosition({
  currentIndex,
  setCurrentIndex,
  snapToInterval,
  scrollToSlide,
  onScrollBeginDrag,
}: SlideProps): ScrollViewProps {
  const state = useRef({
    slideWidth: snapToInterval,
    listWidth: 0,
    offset: 0,
    visibleIndex: -1,
    isSwiped: false,
    /** Whether the list has reached the current slide since it was laid out. */
    isPlaced: currentIndex === 0,
  });

  const settle = useDebouncedCallback((offset: number) => {
    const nearest = Math.round(offset / snapToInterval);
    if (!state.current.isPlaced) {
      // If the list has to move, its next scroll event tells whether it got there.
      state.current.isPlaced = nearest === currentIndex;
      scrollToSlide(currentIndex);
    } else if (device.system !== 'web') {
      scrollToSlide(nearest);
    }
  }, SETTLE_DELAY);

  useEffect(() => {
    if (state.current.slideWidth === snapToInterval) return;
    Object.assign(state.current, { slideWidth: snapToInterval, isSwiped: false, isPlaced: false });
    settle.run(state.current.offset);
  }, [snapToInterval, settle]);

  return {
    onScrollBeginDrag(event) {
      // From here on, the learner decides which slide is the current one.
      Object.assign(state.current, { visibleIndex: -1, isSwiped: true, isPlaced: true });
      settle.cancel();
      onScrollBeginDrag?.(event);
    },
    onMomentumScrollEnd: () => void (state.current.isSwiped = false),
    onScroll({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) {
      const { x } = contentOffset;
      const { width } = layoutMeasurement;
      const isFromLeft = isRTLMode() && device.system !== 'web';
      const offset = isFromLeft ? contentSize.width - width - x : x;
      const position = offset / snapToInterval;
      const nearest = Math.round(position);
      const visibleIndex = Math.abs(position - nearest) < TOLERANCE ? nearest : -1;

      const { listWidth, visibleIndex: lastIndex } = state.current;
      // The phone's layout may change before the window's width does in JavaScript.
      const isResized = listWidth > 0 && listWidth !== width;
      if (isResized) Object.assign(state.current, { isSwiped: false, isPlaced: false });
      Object.assign(state.current, { listWidth: width, offset, visibleIndex });

      const { isSwiped, isPlaced } = state.current;
      if (visibleIndex >= 0 && visibleIndex !== lastIndex && isPlaced) setCurrentIndex(visibleIndex);
      if (!isSwiped) settle.run(offset);
    },
  };
}

/**
 * Android cuts `snapToInterval` to whole pixels, which adds up over many slides. It cuts these offsets too, so half a
 * pixel more rounds them.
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
  const { snapToInterval, onScrollBeginDrag } = props;
  const scrollHandlers = useSlidePosition({
    currentIndex,
    setCurrentIndex,
    snapToInterval,
    scrollToSlide,
    onScrollBeginDrag,
  });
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
      snapToOffsets={useSnapOffsets(slides.length, snapToInterval)}
      onScrollToIndexFailed={({ index }) => {
        setTimeout(() => scrollToSlide(index), LAYOUT_DELAY);
      }}
    />
  );
}

// `memo` drops the generic item type.
export const SwiperFlatList = memo(BaseSwiperFlatList) as typeof BaseSwiperFlatList;
