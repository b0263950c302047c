import { useLayoutEffect, useRef } from 'react';
import { type FlatList, LayoutAnimation, type ListRenderItem, StyleSheet } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { EmptySearch } from '#/kit/feedback/EmptySearch';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { PaginatedList } from '#/kit/lists/PaginatedList';
import { useListFlags } from '#/kit/lists/useListFlags';
import { metrics } from '#/kit/theme/metrics';
import { usePageLayout } from '#/modules/catalog/ui';
import { device } from '#/platform/device';

import { FLAGS, NB_PER_FETCH } from '../constants';

interface TargetsListProps {
  targetKeys: string[];
  isSearching: boolean;
  renderItem: ListRenderItem<string>;
  onLoadMore: () => void;
}

export function TargetsList({ targetKeys, isSearching, renderItem, onLoadMore }: TargetsListProps) {
  const list = useRef<FlatList<string>>(null);
  const wasSearching = useRef(isSearching);
  const { isLoading, isError, isRefreshing, ...paging } = useListFlags(FLAGS);
  const { paddingHorizontal } = usePageLayout();

  useLayoutEffect(() => {
    if (wasSearching.current === isSearching) return;
    wasSearching.current = isSearching;
    LayoutAnimation.configureNext(
      LayoutAnimation.create(metrics.LINEAR_LAYOUT_ANIMATION, 'linear', 'opacity'),
    );
    list.current?.scrollToOffset({ offset: 0, animated: true });
  }, [isSearching]);

  return (
    <>
      {isSearching && <ThemedSpinner size="small" style={styles.spinner} />}
      <PaginatedList
        {...paging}
        listRef={list}
        data={targetKeys}
        keyExtractor={key => key}
        renderItem={renderItem}
        numberPerPage={NB_PER_FETCH}
        initialNumToRender={device.isTablet ? 40 : 30}
        onEndReachedThreshold={0.6}
        onLoadMore={onLoadMore}
        loadedAllText={i18n.t('end_of_results')}
        ListEmptyComponent={isSearching ? null : <EmptySearch text={i18n.t('no_community_result')} />}
        keyboardShouldPersistTaps="handled"
        paddingHorizontal={paddingHorizontal}
        useSafeAreaViewInLandscape={false}
        withBottomSpace
      />
    </>
  );
}

const styles = StyleSheet.create({
  spinner: { marginVertical: metrics.GRIDx2 },
});
