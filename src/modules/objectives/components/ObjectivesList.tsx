import { useCallback, useEffect } from 'react';
import { StyleSheet } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { useRefreshOnReturn } from '#/core/navigation/useRefreshOnReturn';
import { Analytics } from '#/core/services/Analytics';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { InfoBanner } from '#/kit/dialogs/InfoBanner';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { SearchResultsHeader } from '#/kit/headers/SearchResultsHeader';
import { ListFrame } from '#/kit/lists/ListFrame';
import { PaginatedList } from '#/kit/lists/PaginatedList';
import { useListFlags } from '#/kit/lists/useListFlags';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import { tabActions } from '../actions';
import { getObjectivesFlags, NB_ITEMS_PER_FETCH, type ScreenType } from '../constants';
import type { ObjectivesFilters } from '../filters';
import { hasFiltersSelector, screenSelector } from '../selectors';
import { type Collapse, followScroll } from './levels/collapse';
import { ObjectiveCard } from './ObjectiveCard';

interface ObjectivesListProps {
  screenType: ScreenType;
  /** The list reloads whenever this changes. */
  filters?: ObjectivesFilters;
  /** Only the shown tab drives the header: one that was just left may still be scrolling. */
  collapse?: Collapse;
  instructions?: string;
  onDismissInstructions: () => void;
}

const EMPTY_TEXT_KEYS = {
  notstarted: 'no_unstarted_objective',
  ongoing: 'no_ongoing_objective',
  completed: 'no_completed_objective',
} as const;

const END_SPACE = device.system === 'ios' ? 100 : 120;

export function ObjectivesList({
  screenType,
  filters,
  collapse,
  instructions,
  onDismissInstructions,
}: ObjectivesListProps) {
  const dispatch = useAppDispatch();
  const list = useAppSelector(state => screenSelector(state, screenType).list);
  const numberOfResults = useAppSelector(state => screenSelector(state, screenType).numberOfResults);
  const { isLoading, isError, ...paging } = useListFlags(getObjectivesFlags(screenType));
  const isSearch = useAppSelector(hasFiltersSelector);
  const isConnected = useAppSelector(isConnectedSelector);
  const { fetch, loadMore, refresh, refreshOnReturn } = tabActions[screenType];

  useEffect(() => Analytics.logEvent('OBJECTIVES_TAB_OPENED', { screenType }), [screenType]);
  useEffect(() => {
    dispatch(fetch(filters && { filters }));
  }, [dispatch, fetch, filters]);
  useRefreshOnReturn(() => dispatch(refreshOnReturn()));

  const renderItem = useCallback(
    ({ item }: { item: number }) => <ObjectiveCard screenType={screenType} id={item} />,
    [screenType],
  );
  const header = (
    <>
      {isSearch && (
        <SearchResultsHeader
          searchTerm={filters?.search}
          numberOfResults={numberOfResults}
          containerStyle={styles.row}
        />
      )}
      {instructions && list.length > 0 ? (
        <InfoBanner text={instructions} onDismiss={onDismissInstructions} containerStyle={styles.row} />
      ) : null}
    </>
  );

  return (
    <ListFrame isLoading={isLoading} isError={isError} onRetry={() => dispatch(fetch())}>
      <PaginatedList
        {...paging}
        data={list}
        renderItem={renderItem}
        keyExtractor={String}
        ListHeaderComponent={header}
        ListEmptyComponent={
          isSearch ? null : (
            <EmptyContent iconName="trophy-solid" text={i18n.t(EMPTY_TEXT_KEYS[screenType])} />
          )
        }
        numberPerPage={NB_ITEMS_PER_FETCH}
        loadedAllText={i18n.t('end_of_objectives')}
        onRefresh={() => dispatch(refresh())}
        onLoadMore={() => dispatch(loadMore())}
        onEndReachedThreshold={0.6}
        onScrolling={({ nativeEvent }) => collapse && followScroll(collapse, nativeEvent)}
        scrollEventThrottle={5}
        paddingHorizontal={metrics.PAGE_PADDING}
        paddingVertical={metrics.GRIDx3}
        withBottomSpace={isConnected}
        moreSpace={END_SPACE}
      />
    </ListFrame>
  );
}

const styles = StyleSheet.create({ row: { ...commonStyles.column, marginBottom: metrics.GRIDx3 } });
