import type { UnknownAction } from '@reduxjs/toolkit';
import { type ReactElement, useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { useAppDispatch } from '#/core/store/hooks';
import type { ListFlags } from '#/core/store/paging';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { ListFrame } from '#/kit/lists/ListFrame';
import { PaginatedList } from '#/kit/lists/PaginatedList';
import { useListFlags } from '#/kit/lists/useListFlags';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';

interface AssessmentsFrameProps<Item> {
  items: Item[];
  flags: ListFlags;
  actions: Record<'fetch' | 'refresh' | 'loadMore', UnknownAction>;
  numberPerPage: number;
  keyExtractor: (item: Item) => string;
  renderCard: (item: Item) => ReactElement;
}

/** The paged list of cards that both screens show. Fetches when it mounts or becomes another list. */
export function AssessmentsFrame<Item>({
  items,
  flags,
  actions,
  renderCard,
  ...listProps
}: AssessmentsFrameProps<Item>) {
  const dispatch = useAppDispatch();
  const { isLoading, isError, ...paging } = useListFlags(flags);

  const fetchFirstPage = useEffectEvent(() => void dispatch(actions.fetch));
  useEffect(() => fetchFirstPage(), [flags.loading]);

  return (
    <View style={commonStyles.greyScreen}>
      <ListFrame isLoading={isLoading} isError={isError} onRetry={() => dispatch(actions.fetch)}>
        <PaginatedList
          {...paging}
          {...listProps}
          // Lets the keyboard scroll a list whose cards have no controls.
          tabIndex={0}
          data={items}
          renderItem={({ item }) => <View style={styles.card}>{renderCard(item)}</View>}
          ListEmptyComponent={<EmptyContent iconName="user-chart" text={i18n.t('no_assessments')} />}
          loadedAllText={i18n.t('end_of_assessments')}
          onRefresh={() => dispatch(actions.refresh)}
          onLoadMore={() => dispatch(actions.loadMore)}
          onEndReachedThreshold={0.6}
          showsVerticalScrollIndicator={false}
          paddingHorizontal={metrics.PAGE_PADDING}
          paddingVertical={metrics.PAGE_PADDING}
          withBottomSpace
        />
      </ListFrame>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    ...commonStyles.card,
    ...commonStyles.column,
    padding: metrics.CARD_PADDING,
    marginBottom: metrics.GRIDx3,
  },
});
