import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { colors } from '#/core/colors';
import { TAB_INDEXES } from '#/core/content/trainingUtils';
import { i18n } from '#/core/i18n/i18n';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useAppDispatch } from '#/core/store/hooks';
import { BackButton } from '#/kit/buttons/BackButton';
import { FiltersButton } from '#/kit/filters/FiltersButton';
import { Header } from '#/kit/headers/Header';
import { ScreenTabView } from '#/kit/tabs/ScreenTabView';
import { fetchTrainingsFilters, type ProgressKey, storeSelectedFilters } from '#/modules/learning';

import { MyTrainingsFiltersModal } from '../components/list/MyTrainingsFiltersModal';
import { MyTrainingsTabList } from '../components/list/MyTrainingsTabList';

type Tab = { key: string; title: string; progress: ProgressKey };

const getTabs = (): Tab[] => [
  { key: 'notStarted', title: i18n.t('not_started'), progress: 'not_started' },
  { key: 'ongoing', title: i18n.t('ongoing'), progress: 'in_progress' },
  { key: 'finished', title: i18n.t('finished'), progress: 'completed' },
];

const renderScene = ({ route }: { route: Tab }) => <MyTrainingsTabList progress={route.progress} />;

function MyTrainingsTabs({ initialIndex }: { initialIndex: number }) {
  const { width } = useWindowDimensions();
  const [routes] = useState(getTabs);
  const [index, setIndex] = useState(routes[initialIndex] ? initialIndex : TAB_INDEXES.ONGOING);
  return (
    <ScreenTabView
      navigationState={{ index, routes }}
      renderScene={renderScene}
      onIndexChange={setIndex}
      initialLayout={{ width }}
      lazy
    />
  );
}

export function MyTrainingsScreen({ route }: ScreenProps<'MyTrainings'>) {
  const initialIndex = Number(route.params?.initialTabIndex ?? TAB_INDEXES.ONGOING);
  const dispatch = useAppDispatch();
  const [showFilters, setShowFilters] = useState(false);

  useEffect(() => {
    dispatch(fetchTrainingsFilters());
    // The filters are persisted, so a killed app may have left some behind.
    dispatch(storeSelectedFilters());
    return () => void dispatch(storeSelectedFilters());
  }, [dispatch]);

  return (
    <View style={styles.screen}>
      <Header
        title={i18n.t('my_trainings').toUpperCase()}
        headerLeft={<BackButton />}
        headerRight={<FiltersButton onPress={() => setShowFilters(!showFilters)} />}
      />
      <View style={styles.body}>
        <MyTrainingsTabs key={initialIndex} initialIndex={initialIndex} />
        <MyTrainingsFiltersModal show={showFilters} onClose={() => setShowFilters(false)} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  body: { flex: 1, backgroundColor: colors.polarGrey },
});
