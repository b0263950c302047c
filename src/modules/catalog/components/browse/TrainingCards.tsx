import { type ReactNode, useCallback } from 'react';
import { type ListRenderItem, StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import type { ListFlags } from '#/core/store/paging';
import { InfoBanner } from '#/kit/dialogs/InfoBanner';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { PaginatedList } from '#/kit/lists/PaginatedList';
import { useListFlags } from '#/kit/lists/useListFlags';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import { hideLongPressTip } from '../../actions';
import { NB_TRAININGS_PER_FETCH } from '../../constants';
import type { CatalogTrainingRow } from '../../selectors/lists';
import { shouldShowLongPressTipSelector } from '../../selectors/switches';
import { CatalogTrainingCard, type LongPressHandler } from './CatalogTrainingCard';
import { CARD_GAP, keyOfRow, LIST_PADDING } from './listLayout';

interface TrainingCardsProps {
  rows: CatalogTrainingRow[];
  flags: ListFlags;
  isSearch: boolean;
  header: ReactNode;
  onLongPress: LongPressHandler;
  onRefresh: () => void;
  onLoadMore: () => void;
}

/** The paged, vertical list of the catalog home and of a section. */
export function TrainingCards({
  rows,
  flags,
  isSearch,
  header,
  onLongPress,
  ...handlers
}: TrainingCardsProps) {
  const dispatch = useAppDispatch();
  const { isLoading, isError, ...paging } = useListFlags(flags);
  const showsTip = useAppSelector(shouldShowLongPressTipSelector) && rows.length > 0;
  const renderCard: ListRenderItem<CatalogTrainingRow> = useCallback(
    ({ item }) => (
      <View style={styles.cell}>
        <CatalogTrainingCard {...item} onLongPress={onLongPress} containerStyle={styles.card} />
      </View>
    ),
    [onLongPress],
  );

  return (
    <PaginatedList
      {...paging}
      {...handlers}
      data={rows}
      keyExtractor={keyOfRow}
      renderItem={renderCard}
      numColumns={device.isTablet ? 2 : 1}
      numberPerPage={NB_TRAININGS_PER_FETCH}
      onEndReachedThreshold={0.6}
      loadedAllText={i18n.t('end_of_trainings')}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      paddingHorizontal={LIST_PADDING}
      paddingVertical={metrics.GRIDx3}
      ListHeaderComponent={
        <View style={styles.header}>
          {showsTip && (
            <InfoBanner
              text={i18n.t('catalog_info_share_training')}
              onDismiss={() => dispatch(hideLongPressTip())}
              containerStyle={styles.tip}
            />
          )}
          {header}
        </View>
      }
      ListEmptyComponent={
        isSearch ? null : <EmptyContent iconName="tome" text={i18n.t('no_training_catalog')} />
      }
    />
  );
}

const styles = StyleSheet.create({
  header: { paddingHorizontal: CARD_GAP / 2 },
  tip: { marginBottom: metrics.GRIDx3 },
  cell: { width: device.isTablet ? '50%' : '100%', paddingHorizontal: CARD_GAP / 2, paddingBottom: CARD_GAP },
  card: { flexGrow: 1 },
});
