import { memo, useEffect, useRef, useState } from 'react';
import type { FlatListProps, ScrollViewProps, ViewToken } from 'react-native';

import { isRTLMode } from '#/core/i18n/locales';
import { device } from '#/platform/device';

import { List, type ListProps } from './List';

interface SwiperFlatListProps<Slide> extends Omit<ListProps<Slide>, 'data' | 'listRef' | 'renderItem'> {
  slides: Slide[];
  renderItem: NonNullable<FlatListProps<Slide>['renderItem']>;
  /** Called with the visible slide's index. */
  setCurrentIndex: (index: number) => void;
  /** The width of a slide. */
  snapToInterval: number;
  scrollToSlide: (index: number) => void;
  flatListRef?: ListProps<Slide>['listRef'];
}

const LAYOUT_DELAY = 5;
const SNAP_DELAY = 200;
const VIEWABILITY = { viewAreaCoveragePercentThreshold: 90 };

/**
 * Screen readers scroll by the width of the list instead of a slide, and React Native snaps only after a swipe. Scrolls
 * to the nearest slide once such a scroll has stopped.
 */
function useReaderSnap({
  snapToInterval,
  scrollToSlide,
  onScrollBeginDrag,
}: Pick<SwiperFlatListProps<unknown>, 'snapToInterval' | 'scrollToSlide' | 'onScrollBeginDrag'>) {
  const isSwiped = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  if (device.system === 'web') return undefined;

  const handlers: ScrollViewProps = {
    onScrollBeginDrag(event) {
      isSwiped.current = true;
      clearTimeout(timer.current);
      onScrollBeginDrag?.(event);
    },
    onMomentumScrollEnd: () => void (isSwiped.current = false),
    onScroll({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) {
      clearTimeout(timer.current);
      if (isSwiped.current) return;
      const { x } = contentOffset;
      const offset = isRTLMode() ? contentSize.width - layoutMeasurement.width - x : x;
      timer.current = setTimeout(() => scrollToSlide(Math.round(offset / snapToInterval)), SNAP_DELAY);
    },
  };
  return handlers;
}

function BaseSwiperFlatList<Slide>({
  slides,
  setCurrentIndex,
  scrollToSlide,
  flatListRef,
  ...props
}: SwiperFlatListProps<Slide>) {
  // FlatList doesn't allow changing this handler after mount.
  const [reportSlide] = useState(() => ({ viewableItems: [shown] }: { viewableItems: ViewToken[] }) => {
    if (typeof shown?.index === 'number') setCurrentIndex(shown.index);
  });
  const snapHandlers = useReaderSnap({ ...props, scrollToSlide });
  return (
    <List
      {...props}
      {...snapHandlers}
      data={slides}
      listRef={flatListRef}
      horizontal
      bounces={false}
      disableIntervalMomentum
      decelerationRate="fast"
      viewabilityConfig={VIEWABILITY}
      onViewableItemsChanged={reportSlide}
      onScrollToIndexFailed={({ index }) => {
        setTimeout(() => scrollToSlide(index), LAYOUT_DELAY);
      }}
    />
  );
}

// `memo` drops the generic item type.
export const SwiperFlatList = memo(BaseSwiperFlatList) as typeof BaseSwiperFlatList;
