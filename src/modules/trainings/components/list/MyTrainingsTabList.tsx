import { memo, useMemo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { ListCard } from '#/kit/cards/ListCard';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { SearchResultsHeader } from '#/kit/headers/SearchResultsHeader';
import { List } from '#/kit/lists/List';
import { ListFrame } from '#/kit/lists/ListFrame';
import { metrics } from '#/kit/theme/metrics';
import {
  fetchTrainingsByProgress,
  hasFiltersSelector,
  type ProgressKey,
  refreshTrainingsByProgress,
  selectedFiltersValueSelector,
  tabTrainingIdsSelector,
  type TrainingCard,
  trainingsByProgressGenerator,
} from '#/modules/learning';
import { device } from '#/platform/device';

import { getProgressFlags } from '../../constants';
import { useStart } from '../useStart';

const COLUMNS = device.isTablet ? 2 : 1;

/** In two columns on a narrower tablet, a large image would cut off the figures beside it. */
const LARGE_IMAGE_MIN_WIDTH = 1100;

/** Keeps the last card of an odd list one column wide. */
const FILLER = { id: -1 };

type Cell = TrainingCard | typeof FILLER;

const withFiller = (cards: TrainingCard[]): Cell[] =>
  cards.length > 1 && cards.length % COLUMNS !== 0 ? [...cards, FILLER] : cards;

const TrainingListCard = memo(function TrainingListCard({ id, isBlocked, ...card }: TrainingCard) {
  const { width } = useWindowDimensions();
  return (
    <ListCard
      {...card}
      imageFillStart={COLUMNS === 1 || width >= LARGE_IMAGE_MIN_WIDTH}
      numberOfLinesTitle={1}
      numberOfLinesSubtitle={1}
      disabled={isBlocked}
      onPress={() => NavigationService.navigate('Training', { title: card.title, trainingId: id })}
      containerStyle={styles.card}
    />
  );
});

const renderCell = ({ item }: { item: Cell }) => (
  <View style={styles.cell}>{'title' in item && <TrainingListCard {...item} />}</View>
);

const getKey = ({ id }: Cell) => String(id);

const RowSeparator = () => <View style={styles.separator} />;

function TabList({ progress }: { progress: ProgressKey }) {
  const dispatch = useAppDispatch();
  const cards = useAppSelector(useMemo(() => trainingsByProgressGenerator(progress), [progress]));
  const cells = useMemo(() => withFiller(cards), [cards]);
  const hasFilters = useAppSelector(hasFiltersSelector);
  const filters = useAppSelector(selectedFiltersValueSelector);
  const isConnected = useAppSelector(isConnectedSelector);
  const flags = getProgressFlags(progress);
  const isLoading = useFlag(flags.loading);
  const isRefreshing = useFlag(flags.refreshing);
  const isError = useFlag(flags.error);

  const fetchTrainings = () => void dispatch(fetchTrainingsByProgress(progress));
  const isStarted = useStart(fetchTrainings);

  return (
    <ListFrame
      isLoading={isLoading || (isConnected && !isStarted)}
      // Offline a retry does nothing, so an earlier failure must not hide the stored cards.
      isError={isError && isConnected}
      onRetry={fetchTrainings}
      errorIcon="school"
      isEmpty={cards.length === 0 && !hasFilters}
      empty={<EmptyContent iconName="school" text={i18n.t('my_trainings_tab.no_trainings')} />}
    >
      <List
        key={JSON.stringify(filters)}
        data={cells}
        renderItem={renderCell}
        keyExtractor={getKey}
        numColumns={COLUMNS}
        columnWrapperStyle={COLUMNS > 1 ? styles.row : undefined}
        ItemSeparatorComponent={RowSeparator}
        ListHeaderComponent={
          hasFilters ? (
            <SearchResultsHeader
              searchTerm={filters.search}
              numberOfResults={cards.length}
              containerStyle={styles.header}
            />
          ) : null
        }
        paddingHorizontal={metrics.PAGE_PADDING}
        paddingVertical={metrics.PAGE_PADDING}
        withBottomSpace
        refreshing={isRefreshing}
        onRefresh={() => dispatch(refreshTrainingsByProgress(progress))}
      />
    </ListFrame>
  );
}

export const MyTrainingsTabList = memo(function MyTrainingsTabList({ progress }: { progress: ProgressKey }) {
  const isConnected = useAppSelector(isConnectedSelector);
  const isStored = useAppSelector(state => tabTrainingIdsSelector(state, progress).length > 0);
  // The list fetches on mount, so a tab with nothing stored mounts it once there is a connection.
  return isConnected || isStored ? (
    <TabList progress={progress} />
  ) : (
    <EmptyContent iconName="school" text={i18n.t('no_connection')} />
  );
});

const styles = StyleSheet.create({
  header: { marginBottom: metrics.GRIDx3 },
  row: { gap: metrics.GRIDx2 },
  cell: { flex: 1 },
  card: { width: '100%' },
  separator: { height: metrics.GRIDx2 },
});
