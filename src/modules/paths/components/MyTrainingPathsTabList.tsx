import { memo, useEffect, useMemo } from 'react';
import { StyleSheet } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { ListCard } from '#/kit/cards/ListCard';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { SearchResultsHeader } from '#/kit/headers/SearchResultsHeader';
import { ListFrame } from '#/kit/lists/ListFrame';
import { PaginatedList } from '#/kit/lists/PaginatedList';
import { useListFlags } from '#/kit/lists/useListFlags';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';

import { fetchPaths, loadMorePaths, refreshPaths } from '../actions';
import type { PathCard } from '../cards';
import { ITEMS_PER_PAGE, type PathProgress, getListFlags } from '../constants';
import {
  hasFiltersSelector,
  pathsGenerator,
  searchResultsStatsSelector,
  selectedFiltersValueSelector,
} from '../selectors';

const PathRow = memo(function PathRow({ card: { id, title, subtitle, imageUri, data } }: { card: PathCard }) {
  return (
    <ListCard
      {...{ title, subtitle, imageUri, data }}
      numberOfLinesTitle={1}
      numberOfLinesSubtitle={1}
      onPress={() => NavigationService.navigate('TrainingPathDetail', { id })}
      containerStyle={styles.row}
    />
  );
});

const renderItem = ({ item }: { item: PathCard }) => <PathRow card={item} />;
const keyExtractor = ({ id }: PathCard) => String(id);

export function MyTrainingPathsTabList({ progress }: { progress: PathProgress }) {
  const dispatch = useAppDispatch();
  const cards = useAppSelector(useMemo(() => pathsGenerator(progress), [progress]));
  const { isLoading, isError, ...paging } = useListFlags(getListFlags(progress));
  const { search, type } = useAppSelector(selectedFiltersValueSelector);
  const isSearch = useAppSelector(hasFiltersSelector);
  const stats = useAppSelector(state => searchResultsStatsSelector(state, progress));

  useEffect(() => {
    dispatch(fetchPaths(progress));
  }, [dispatch, progress, search, type]);

  return (
    <ListFrame
      isLoading={isLoading}
      isError={isError}
      errorIcon="school"
      onRetry={() => dispatch(fetchPaths(progress))}
      isEmpty={cards.length === 0 && !isSearch}
      empty={<EmptyContent iconName="school" text={i18n.t('my_paths.no_paths')} />}
    >
      <PaginatedList
        {...paging}
        data={cards}
        renderItem={renderItem}
        keyExtractor={keyExtractor}
        ListHeaderComponent={isSearch ? <SearchResultsHeader {...stats} containerStyle={styles.row} /> : null}
        numberPerPage={ITEMS_PER_PAGE}
        loadedAllText={i18n.t('end_of_results')}
        onRefresh={() => dispatch(refreshPaths(progress))}
        onLoadMore={() => dispatch(loadMorePaths(progress))}
        paddingHorizontal={metrics.PAGE_PADDING}
        paddingVertical={metrics.PAGE_PADDING}
        withBottomSpace
      />
    </ListFrame>
  );
}

const styles = StyleSheet.create({
  row: { ...commonStyles.column, marginBottom: metrics.GRIDx3 },
});
