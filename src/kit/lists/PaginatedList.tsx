import { memo, useEffect, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

import { List, type ListProps } from './List';
import { LONG_LIST_PROPS } from './longList';
import { PageFooter } from './PageFooter';

interface PaginatedListProps<Item> extends Omit<
  ListProps<Item>,
  'refreshing' | 'onRefresh' | 'onScroll' | 'onEndReached' | 'ListFooterComponent'
> {
  numberPerPage: number;
  loadedAllText: string;
  onLoadMore: () => void;
  isRefreshing?: boolean;
  isLoadingMore?: boolean;
  isLoadingMoreError?: boolean;
  hasLoadedAll?: boolean;
  /** Set for lists that know it. For the others, a full page suggests a next one. */
  hasNextPage?: boolean;
  onRefresh?: () => void;
  onScrolling?: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
}

function BasePaginatedList<Item>({
  numberPerPage,
  loadedAllText,
  onLoadMore,
  isRefreshing = false,
  isLoadingMore = false,
  isLoadingMoreError = false,
  hasLoadedAll = false,
  hasNextPage = false,
  onRefresh,
  onScrolling,
  onEndReachedThreshold = 0.3,
  onLayout,
  onContentSizeChange,
  ...props
}: PaginatedListProps<Item>) {
  const isScrolled = useRef(false);
  const isEndReached = useRef(false);
  const [listHeight, setListHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(Infinity);
  const wasRefreshing = useRef(isRefreshing);
  const hasPages = hasNextPage || (props.data?.length ?? 0) >= numberPerPage;

  const loadMore = () => {
    if (!isLoadingMore) onLoadMore();
  };
  const continueAtEnd = () => {
    const mayLoad = !isRefreshing && !hasLoadedAll && !isLoadingMoreError;
    if (isEndReached.current && isScrolled.current && hasPages && mayLoad) loadMore();
  };

  useEffect(() => {
    const hasRefreshed = wasRefreshing.current && !isRefreshing;
    wasRefreshing.current = isRefreshing;
    // `onEndReached` is not called again for an end that was reached during the refresh.
    if (hasRefreshed) continueAtEnd();
  });

  return (
    <List
      {...LONG_LIST_PROPS}
      {...props}
      refreshing={isRefreshing}
      onRefresh={onRefresh}
      onEndReachedThreshold={onEndReachedThreshold}
      onEndReached={() => {
        isEndReached.current = true;
        continueAtEnd();
      }}
      onScroll={event => {
        onScrolling?.(event);
        const { contentOffset, contentSize, layoutMeasurement } = event.nativeEvent;
        const hiddenHeight = contentSize.height - contentOffset.y - layoutMeasurement.height;
        if (hiddenHeight > (onEndReachedThreshold ?? 0) * layoutMeasurement.height)
          isEndReached.current = false;
        const isFirstScroll = !isScrolled.current;
        isScrolled.current = true;
        // `onEndReached` fires only once, and for a short page before any scrolling.
        if (isFirstScroll) continueAtEnd();
      }}
      onLayout={event => {
        setListHeight(event.nativeEvent.layout.height);
        onLayout?.(event);
      }}
      onContentSizeChange={(width, height) => {
        isEndReached.current = false;
        setContentHeight(height);
        onContentSizeChange?.(width, height);
      }}
      ListFooterComponent={
        hasPages ? (
          <PageFooter
            loadedAllText={hasLoadedAll ? loadedAllText : undefined}
            isLoading={isLoadingMore}
            // If the content is too short to scroll, offer a button for the next page.
            canLoadMore={!hasLoadedAll && (isLoadingMoreError || contentHeight <= listHeight)}
            onLoadMore={loadMore}
          />
        ) : null
      }
    />
  );
}

// `memo` drops the generic item type.
export const PaginatedList = memo(BasePaginatedList) as typeof BasePaginatedList;
