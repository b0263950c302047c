import { memo, useRef, useState } from 'react';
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
  const hasFullPage = (props.data?.length ?? 0) >= numberPerPage;

  const loadMore = () => {
    if (!isLoadingMore) onLoadMore();
  };
  const continueAtEnd = () => {
    const mayLoad = !isRefreshing && !hasLoadedAll && !isLoadingMoreError;
    if (isScrolled.current && hasFullPage && mayLoad) loadMore();
  };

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
        const isFirstScroll = !isScrolled.current;
        isScrolled.current = true;
        // `onEndReached` fires only once, and for a short page before any scrolling.
        if (isFirstScroll && isEndReached.current) continueAtEnd();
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
        hasFullPage ? (
          <PageFooter
            loadedAllText={hasLoadedAll ? loadedAllText : undefined}
            isLoading={isLoadingMore}
            // If the content is too short to scroll, offer a button for the next page.
            canLoadMore={isLoadingMoreError || (!hasLoadedAll && contentHeight <= listHeight)}
            onLoadMore={loadMore}
          />
        ) : null
      }
    />
  );
}

// `memo` drops the generic item type.
export const PaginatedList = memo(BasePaginatedList) as typeof BasePaginatedList;
