import type { StackScreenProps } from '@react-navigation/stack';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import type { CatalogStackParams } from '#/core/navigation/routes';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { InputWithIcon } from '#/kit/forms/InputWithIcon';
import { SearchResultsHeader } from '#/kit/headers/SearchResultsHeader';
import { metrics } from '#/kit/theme/metrics';

import { loadMoreTrainings, refreshTrainings } from '../actions';
import { BrowseFrame } from '../components/browse/BrowseFrame';
import { CatalogHomeFiltersDialog } from '../components/browse/CatalogFiltersDialog';
import { CatalogSection, type HomeSection, ListHeading } from '../components/browse/CatalogSection';
import { TrainingCards } from '../components/browse/TrainingCards';
import { useActionsSheet } from '../components/browse/useActionsSheet';
import { useCatalogSearch } from '../components/browse/useCatalogSearch';
import { FLAGS } from '../constants';
import {
  catalogSelectedFiltersSelector,
  isSearchGenerator,
  searchResultsStatsGenerator,
} from '../selectors/filters';
import { catalogSelector, numberOfResultsSelector } from '../selectors/lists';
import {
  isCatalogFavoriteActivatedSelector,
  isFollowByMyGroupActivatedSelector,
  isRecentTrainingActivatedSelector,
  isRecommendedTrainingActivatedSelector,
} from '../selectors/switches';

const SECTIONS: HomeSection[] = [
  {
    listKey: 'recommendedTrainings',
    titleKey: 'recommended_trainings',
    catalogSection: 'recommended',
    isActivatedSelector: isRecommendedTrainingActivatedSelector,
  },
  {
    listKey: 'newTrainings',
    titleKey: 'new_trainings',
    catalogSection: 'new-trainings',
    isActivatedSelector: isRecentTrainingActivatedSelector,
  },
  {
    listKey: 'myFavorites',
    titleKey: 'favorites',
    catalogSection: 'favorites',
    isActivatedSelector: isCatalogFavoriteActivatedSelector,
  },
  {
    listKey: 'myGroupsTrainings',
    titleKey: 'followed_by_my_groups',
    catalogSection: 'my-groups-trainings',
    isActivatedSelector: isFollowByMyGroupActivatedSelector,
  },
];

const isSearchSelector = isSearchGenerator(catalogSelectedFiltersSelector);
const statsSelector = searchResultsStatsGenerator(catalogSelectedFiltersSelector, numberOfResultsSelector);

export function CatalogScreen({ route }: StackScreenProps<CatalogStackParams, 'Catalog'>) {
  const dispatch = useAppDispatch();
  const rows = useAppSelector(catalogSelector);
  const isSearch = useAppSelector(isSearchSelector);
  const stats = useAppSelector(statsSelector);
  const { searchText, isSearchPending, changeSearchText, applyFilters, retry } = useCatalogSearch(
    route.params?.initialFilter,
  );
  const { onLongPress, sheet } = useActionsSheet('home');

  const header = (
    <>
      <InputWithIcon
        iconName="search"
        placeholder={i18n.t('search')}
        accessibilityLabel={i18n.t('search')}
        allowInputClear
        asTyped
        returnKeyType="search"
        backgroundContainerColor={colors.white}
        value={searchText}
        onChangeText={changeSearchText}
      />
      <View style={styles.spinner}>{isSearchPending && <ThemedSpinner size="small" />}</View>
      {isSearch ? (
        <SearchResultsHeader {...stats} containerStyle={styles.stats} />
      ) : (
        SECTIONS.map(section => (
          <CatalogSection key={section.listKey} {...section} onLongPress={onLongPress} />
        ))
      )}
      {!isSearch && rows.length > 0 && <ListHeading title={i18n.t('all_trainings')} />}
    </>
  );

  return (
    <BrowseFrame
      title={i18n.t('catalog')}
      flags={FLAGS.home}
      isSearchPending={isSearchPending}
      onRetry={retry}
      renderFilters={visibility => <CatalogHomeFiltersDialog {...visibility} onApplyFilters={applyFilters} />}
      sheet={sheet}
    >
      <TrainingCards
        rows={rows}
        flags={FLAGS.home}
        isSearch={isSearch}
        header={header}
        onLongPress={onLongPress}
        onRefresh={() => dispatch(refreshTrainings())}
        onLoadMore={() => dispatch(loadMoreTrainings())}
      />
    </BrowseFrame>
  );
}

const styles = StyleSheet.create({
  // Always takes up space, so that the list doesn't shift while the learner types.
  spinner: { height: 24, marginBottom: -metrics.GRIDx1, justifyContent: 'flex-end' },
  stats: { marginBottom: metrics.GRIDx3 },
});
