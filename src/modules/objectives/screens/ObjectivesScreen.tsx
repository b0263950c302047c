import { useLayoutEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';

import { TAB_INDEXES } from '#/core/content/trainingUtils';
import { i18n } from '#/core/i18n/i18n';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { objectivesInstructionsSelector, objectivesSelector } from '#/core/profile/profileSelectors';
import type { ObjectivesSummary } from '#/core/profile/profileTypes';
import { Analytics } from '#/core/services/Analytics';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { BackButton } from '#/kit/buttons/BackButton';
import { FiltersButton } from '#/kit/filters/FiltersButton';
import { Header } from '#/kit/headers/Header';
import { ScreenTabView } from '#/kit/tabs/ScreenTabView';
import { commonStyles } from '#/kit/theme/commonStyles';

import { clearSelectedFilters, storeSelectedFilters } from '../actions';
import { expandLevels } from '../components/levels/collapse';
import { LevelsHeader } from '../components/levels/LevelsHeader';
import { ObjectiveFiltersDialog } from '../components/ObjectiveFiltersDialog';
import { ObjectivesList } from '../components/ObjectivesList';
import type { ScreenType } from '../constants';
import type { ObjectivesFilters } from '../filters';

const getTabs = (): { key: ScreenType; title: string }[] => [
  { key: 'notstarted', title: i18n.t('not_started') },
  { key: 'ongoing', title: i18n.t('ongoing') },
  { key: 'completed', title: i18n.t('completed') },
];

/** The requested tab. Without one, the ongoing objectives, unless there are none. */
export const getInitialIndex = (summary?: ObjectivesSummary, index?: number) => {
  if (index !== undefined) return index;
  if (summary?.nbOngoing !== 0) return TAB_INDEXES.ONGOING;
  return summary.nbNotStarted > 0 ? TAB_INDEXES.NOT_STARTED : TAB_INDEXES.FINISHED;
};

export function ObjectivesScreen({ route }: ScreenProps<'Objectives'>) {
  const dispatch = useAppDispatch();
  const { width } = useWindowDimensions();
  const summary = useAppSelector(objectivesSelector);
  const instructions = useAppSelector(objectivesInstructionsSelector);
  const [routes] = useState(getTabs);
  const [index, setIndex] = useState(() => getInitialIndex(summary, route.params?.index));
  const [showFilters, setShowFilters] = useState(false);
  const [appliedFilters, setAppliedFilters] = useState<ObjectivesFilters>();
  const [showInstructions, setShowInstructions] = useState(true);
  const collapse = useSharedValue(0);

  // A layout effect, so that the filters are empty before the first tab fetches.
  useLayoutEffect(() => {
    const resetFilters = () => void dispatch(clearSelectedFilters());
    resetFilters();
    return resetFilters;
  }, [dispatch]);

  const changeTab = (next: number) => {
    setIndex(next);
    expandLevels(collapse);
  };
  const applyFilters = (filters: ObjectivesFilters) => {
    Analytics.logEvent('OBJECTIVES_APPLY_FILTER', filters);
    dispatch(storeSelectedFilters(filters));
    // A copy, so that applying the same filters again also reloads the lists.
    setAppliedFilters({ ...filters });
    expandLevels(collapse);
  };

  return (
    <View style={commonStyles.greyScreen}>
      <Header
        title={i18n.t('objectives').toUpperCase()}
        headerLeft={<BackButton />}
        headerRight={<FiltersButton onPress={() => setShowFilters(!showFilters)} />}
      />
      <View style={styles.body}>
        <LevelsHeader collapse={collapse} />
        <ScreenTabView
          lazy
          navigationState={{ index, routes }}
          onIndexChange={changeTab}
          initialLayout={{ width }}
          renderScene={({ route: { key } }) => (
            <ObjectivesList
              screenType={key}
              filters={appliedFilters}
              collapse={key === routes[index]?.key ? collapse : undefined}
              instructions={showInstructions && instructions ? String(instructions) : undefined}
              onDismissInstructions={() => setShowInstructions(false)}
            />
          )}
        />
        <ObjectiveFiltersDialog
          show={showFilters}
          onApply={applyFilters}
          onClose={() => setShowFilters(false)}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ body: { flex: 1 } });
