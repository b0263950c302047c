import { memo, useState } from 'react';
import type { FlatListProps, ViewToken } from 'react-native';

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
const VIEWABILITY = { viewAreaCoveragePercentThreshold: 90 };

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
  return (
    <List
      {...props}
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
