import type { StackScreenProps } from '@react-navigation/stack';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import type { CatalogStackParams } from '#/core/navigation/routes';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { BackButton } from '#/kit/buttons/BackButton';
import { SearchResultsHeader } from '#/kit/headers/SearchResultsHeader';
import { metrics } from '#/kit/theme/metrics';

import { fetchTrainingsListWithFilters, loadMoreTrainingsList, refreshTrainingsList } from '../actions';
import { BrowseFrame } from '../components/browse/BrowseFrame';
import { TrainingsListFiltersDialog } from '../components/browse/CatalogFiltersDialog';
import { TrainingCards } from '../components/browse/TrainingCards';
import { useActionsSheet } from '../components/browse/useActionsSheet';
import { FLAGS } from '../constants';
import { getDefaultFiltersValue } from '../filters';
import {
  isSearchGenerator,
  searchResultsStatsGenerator,
  trainingsListSelectedFiltersSelector,
} from '../selectors/filters';
import { numberOfTrainingsSelector, trainingsSelector } from '../selectors/lists';

const isSearchSelector = isSearchGenerator(trainingsListSelectedFiltersSelector);
const statsSelector = searchResultsStatsGenerator(
  trainingsListSelectedFiltersSelector,
  numberOfTrainingsSelector,
);

export function TrainingsListScreen({ route }: StackScreenProps<CatalogStackParams, 'TrainingsList'>) {
  const { title = '', catalogSection, initialFilter } = route.params;
  const dispatch = useAppDispatch();
  const rows = useAppSelector(trainingsSelector);
  const isSearch = useAppSelector(isSearchSelector);
  const stats = useAppSelector(statsSelector);
  const [currentFilters, setCurrentFilters] = useState(() => ({
    ...getDefaultFiltersValue(),
    ...initialFilter,
  }));
  const { onLongPress, sheet } = useActionsSheet('sectionList');

  useLayoutEffect(() => {
    dispatch(fetchTrainingsListWithFilters({ ...currentFilters, catalogSection }));
  }, [dispatch, currentFilters, catalogSection]);

  return (
    <BrowseFrame
      title={title}
      headerLeft={<BackButton />}
      flags={FLAGS.sectionList}
      onRetry={() => dispatch(fetchTrainingsListWithFilters({ ...currentFilters, catalogSection }))}
      renderFilters={visibility => (
        <TrainingsListFiltersDialog
          {...visibility}
          catalogSection={catalogSection}
          onApplyFilters={setCurrentFilters}
        />
      )}
      sheet={sheet}
    >
      <TrainingCards
        rows={rows}
        flags={FLAGS.sectionList}
        isSearch={isSearch}
        header={isSearch && <SearchResultsHeader {...stats} containerStyle={styles.stats} />}
        onLongPress={onLongPress}
        onRefresh={() => dispatch(refreshTrainingsList(catalogSection))}
        onLoadMore={() => dispatch(loadMoreTrainingsList(catalogSection))}
      />
    </BrowseFrame>
  );
}

const styles = StyleSheet.create({ stats: { marginBottom: metrics.GRIDx3 } });
