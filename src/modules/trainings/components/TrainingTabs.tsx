import { useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { Analytics } from '#/core/services/Analytics';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector, useGeneratedSelector } from '#/core/store/hooks';
import { Loader } from '#/kit/feedback/Loader';
import { ScreenTabView } from '#/kit/tabs/ScreenTabView';
import { goToNextStep, trainingHeaderGenerator } from '#/modules/learning';

import { TrainingInfoTab } from './info/TrainingInfoTab';
import { TrainingResultsTab } from './results/TrainingResultsTab';
import { TrainingStepsTab } from './steps/TrainingStepsTab';
import { TrainingHeader } from './TrainingHeader';

export const TRAINING_TABS = { INFO: 0, STEPS: 1, RESULTS: 2 } as const;

const getTabs = () => [
  { key: 'first', title: i18n.t('informations'), Scene: TrainingInfoTab, event: 'ViewTrainingInfo' },
  { key: 'second', title: i18n.t('trainings_steps'), Scene: TrainingStepsTab, event: 'ViewTrainingSteps' },
  { key: 'third', title: i18n.t('results'), Scene: TrainingResultsTab, event: 'ViewTrainingRanking' },
];

const renderPlaceholder = () => <Loader />;

interface TrainingTabsProps {
  trainingId: number;
  index: number;
  onIndexChange: (index: number) => void;
}

/** The header of a training and its three tabs. */
export function TrainingTabs({ trainingId, index, onIndexChange }: TrainingTabsProps) {
  const dispatch = useAppDispatch();
  const { width } = useWindowDimensions();
  const [routes] = useState(getTabs);
  const trainingData = useGeneratedSelector(trainingHeaderGenerator, { trainingId });
  const isConnected = useAppSelector(isConnectedSelector);

  const selectTab = (next: number) => {
    const tab = routes[next];
    if (!tab) return;
    onIndexChange(next);
    Analytics.logEvent(tab.event, { trainingId });
  };

  return (
    <>
      <TrainingHeader
        trainingData={trainingData}
        isConnected={isConnected}
        goToNextStep={() => dispatch(goToNextStep(trainingId))}
      />
      <ScreenTabView
        navigationState={{ index, routes }}
        renderScene={({ route: { Scene } }) => <Scene trainingId={trainingId} />}
        onIndexChange={selectTab}
        initialLayout={{ width }}
        tabStyle={styles.tabBar}
        lazy
        renderLazyPlaceholder={renderPlaceholder}
      />
    </>
  );
}

const styles = StyleSheet.create({
  tabBar: { borderBottomWidth: 0 },
});
