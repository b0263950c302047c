import { useLayoutEffect, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';

import { TAB_INDEXES } from '#/core/content/trainingUtils';
import { i18n } from '#/core/i18n/i18n';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useAppDispatch } from '#/core/store/hooks';
import { BackButton } from '#/kit/buttons/BackButton';
import { FiltersButton } from '#/kit/filters/FiltersButton';
import { Header } from '#/kit/headers/Header';
import { ScreenTabView } from '#/kit/tabs/ScreenTabView';
import { commonStyles } from '#/kit/theme/commonStyles';

import { clearSelectedFilters, storeSelectedFilters } from '../actions';
import { MyTrainingPathsFiltersModal } from '../components/MyTrainingPathsFiltersModal';
import { MyTrainingPathsTabList } from '../components/MyTrainingPathsTabList';
import type { PathProgress } from '../constants';

type Tab = { key: PathProgress; title: string };

const getTabs = (): Tab[] => [
  { key: 'notstarted', title: i18n.t('not_started') },
  { key: 'ongoing', title: i18n.t('ongoing') },
  { key: 'finished', title: i18n.t('finished') },
];

const renderScene = ({ route }: { route: Tab }) => <MyTrainingPathsTabList progress={route.key} />;

export function MyTrainingPathsScreen({ route }: ScreenProps<'MyTrainingPaths'>) {
  const dispatch = useAppDispatch();
  const { width } = useWindowDimensions();
  const [routes] = useState(getTabs);
  const initialIndex = Number(route.params?.initialTabIndex);
  const [index, setIndex] = useState(routes[initialIndex] ? initialIndex : TAB_INDEXES.ONGOING);
  const [showFilters, setShowFilters] = useState(false);

  // A layout effect, so that the filters are empty before the first tab fetches.
  useLayoutEffect(() => {
    const resetFilters = () => void dispatch(clearSelectedFilters());
    resetFilters();
    return resetFilters;
  }, [dispatch]);

  return (
    <View style={commonStyles.greyScreen}>
      <Header
        title={i18n.t('my_trainings_paths').toUpperCase()}
        headerLeft={<BackButton />}
        headerRight={<FiltersButton onPress={() => setShowFilters(isShown => !isShown)} />}
      />
      <View style={commonStyles.greyScreen}>
        <ScreenTabView
          lazy
          navigationState={{ index, routes }}
          renderScene={renderScene}
          onIndexChange={setIndex}
          initialLayout={{ width }}
        />
        <MyTrainingPathsFiltersModal
          show={showFilters}
          onApplyFilters={filters => dispatch(storeSelectedFilters(filters))}
          onDismiss={() => setShowFilters(false)}
        />
      </View>
    </View>
  );
}
