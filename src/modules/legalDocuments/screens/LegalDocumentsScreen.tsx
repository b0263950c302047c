import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { BackButton } from '#/kit/buttons/BackButton';
import { FiltersButton } from '#/kit/filters/FiltersButton';
import { Header } from '#/kit/headers/Header';
import { SearchResultsHeader } from '#/kit/headers/SearchResultsHeader';
import { ListFrame } from '#/kit/lists/ListFrame';
import { PaginatedList } from '#/kit/lists/PaginatedList';
import { useListFlags } from '#/kit/lists/useListFlags';
import { OverlayLoader } from '#/kit/overlays/OverlayLoader';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';

import {
  fetchLegalDocuments,
  fetchLegalDocumentsWithFilters,
  loadMoreLegalDocuments,
  refreshLegalDocuments,
} from '../actions';
import { LegalDocumentCard } from '../components/LegalDocumentCard';
import { LegalDocumentsFiltersDialog } from '../components/LegalDocumentsFiltersDialog';
import { FLAGS, NB_LEGAL_DOCUMENTS_PER_FETCH } from '../constants';
import type { LegalDocumentsFilters } from '../filters';
import {
  isSearchSelector,
  type LegalDocumentRow,
  legalDocumentsSelector,
  searchResultsStatsSelector,
} from '../selectors';

const renderItem = ({ item }: { item: LegalDocumentRow }) => <LegalDocumentCard {...item} />;
const keyExtractor = ({ id }: LegalDocumentRow) => String(id);

export function LegalDocumentsScreen() {
  const dispatch = useAppDispatch();
  const items = useAppSelector(legalDocumentsSelector);
  const { isLoading, isError, ...paging } = useListFlags(FLAGS);
  const isDownloadingDocument = useFlag(FLAGS.downloading);
  const isSearch = useAppSelector(isSearchSelector);
  const stats = useAppSelector(searchResultsStatsSelector);
  const isConnected = useAppSelector(isConnectedSelector);
  const [showFilters, setShowFilters] = useState(false);
  const [appliedFilters, setAppliedFilters] = useState<LegalDocumentsFilters>();

  useEffect(() => {
    dispatch(fetchLegalDocuments());
  }, [dispatch]);

  const fetchWith = (filters?: LegalDocumentsFilters) => {
    setAppliedFilters(filters);
    dispatch(fetchLegalDocumentsWithFilters(filters));
  };
  const isBusy = isLoading || paging.isRefreshing || paging.isLoadingMore;

  return (
    <View style={commonStyles.greyScreen}>
      <Header
        title={i18n.t('my_legal_documents').toUpperCase()}
        headerLeft={<BackButton />}
        headerRight={<FiltersButton disabled={isBusy} onPress={() => setShowFilters(!showFilters)} />}
      />
      <View style={styles.body}>
        <ListFrame isLoading={isLoading} isError={isError} onRetry={() => fetchWith(appliedFilters)}>
          <PaginatedList
            {...paging}
            data={items}
            renderItem={renderItem}
            keyExtractor={keyExtractor}
            ListHeaderComponent={
              isSearch ? <SearchResultsHeader {...stats} containerStyle={styles.heading} /> : null
            }
            numberPerPage={NB_LEGAL_DOCUMENTS_PER_FETCH}
            loadedAllText={i18n.t('end_of_documents')}
            onRefresh={() => dispatch(refreshLegalDocuments())}
            onLoadMore={() => dispatch(loadMoreLegalDocuments())}
            onEndReachedThreshold={0.6}
            showsVerticalScrollIndicator={false}
            paddingHorizontal={metrics.PAGE_PADDING}
            paddingVertical={metrics.PAGE_PADDING}
            withBottomSpace={isConnected}
          />
          <OverlayLoader show={isDownloadingDocument} />
        </ListFrame>
        <LegalDocumentsFiltersDialog
          show={showFilters}
          onApplyFilters={fetchWith}
          onDismiss={() => setShowFilters(false)}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  body: { flex: 1 },
  heading: { ...commonStyles.column, marginBottom: metrics.GRIDx3 },
});
