import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { CATALOG_NAMES } from '#/core/content/catalog';
import { i18n } from '#/core/i18n/i18n';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import type { RootParams } from '#/core/navigation/routes';
import { useRefreshOnReturn } from '#/core/navigation/useRefreshOnReturn';
import { createFlagSelector } from '#/core/store/flags';
import { useAppDispatch, useAppSelector, useFlag, useGeneratedSelector } from '#/core/store/hooks';
import { HiddenTitle } from '#/kit/accessibility/HiddenText';
import { Loader } from '#/kit/feedback/Loader';
import { StatusBarSpacer } from '#/kit/headers/StatusBarSpacer';
import { useScreenOrientation } from '#/kit/theme/orientation';
import {
  externalUrlGenerator,
  fetchTraining,
  initResults,
  isExternalGenerator,
  refreshTraining,
  refreshTrainingsOnBackground,
  trainingCatalogNameGenerator,
  trainingProgressGenerator,
  trainingSessionErrorGenerator,
  trainingTitleSelector,
} from '#/modules/learning';

import { BackErrorView } from '../components/BackErrorView';
import { ExternalTraining } from '../components/ExternalTraining';
import { TrainingHeader } from '../components/TrainingHeader';
import { TRAINING_TABS, TrainingTabs } from '../components/TrainingTabs';
import { useStart } from '../components/useStart';
import { FLAGS } from '../constants';

const isLoadingSelector = createFlagSelector(FLAGS.loading, true);

const getInitialTab = (progress: number): number => {
  if (progress === 0) return TRAINING_TABS.INFO;
  return progress === 100 ? TRAINING_TABS.RESULTS : TRAINING_TABS.STEPS;
};

/** Fetches the training, picks the first tab from the progress known on mount, and asks for results. */
const useVisit = (trainingId: number, progress: number) => {
  const dispatch = useAppDispatch();
  const [index, setIndex] = useState(() => getInitialTab(progress));
  const hasAskedForResults = useRef(false);

  const prepareTab = (tab: number) => {
    if (tab !== TRAINING_TABS.RESULTS) return;
    dispatch(initResults(trainingId, !hasAskedForResults.current));
    hasAskedForResults.current = true;
  };
  const isReady = useStart(() => {
    dispatch(fetchTraining(trainingId, progress === 100));
    prepareTab(index);
  });
  const selectTab = (tab: number) => {
    setIndex(tab);
    prepareTab(tab);
  };
  return { isReady, index, selectTab };
};

function TrainingBody({ trainingId, title, trainingProgress }: RootParams['Training']) {
  const dispatch = useAppDispatch();
  const props = { trainingId };
  const storedProgress = useGeneratedSelector(trainingProgressGenerator, props);
  const storedTitle = useAppSelector(state => trainingTitleSelector(state, trainingId));
  const sessionError = useGeneratedSelector(trainingSessionErrorGenerator, props);
  const isExternal = useGeneratedSelector(isExternalGenerator, props);
  const catalogName = useGeneratedSelector(trainingCatalogNameGenerator, props);
  const externalUrl = useGeneratedSelector(externalUrlGenerator, props);
  const isLoading = useAppSelector(isLoadingSelector);
  const isError = useFlag(FLAGS.error);
  const { isReady, index, selectTab } = useVisit(trainingId, Number(trainingProgress ?? storedProgress));
  useRefreshOnReturn(() => {
    dispatch(refreshTrainingsOnBackground());
    // Nothing tells the app when some steps end, such as an LTI course.
    dispatch(refreshTraining(trainingId, { silent: true }));
  });

  if (!isReady || isLoading) {
    return (
      <>
        <HiddenTitle title={i18n.t('training')} />
        <TrainingHeader />
        <Loader />
      </>
    );
  }
  if (isError || sessionError) {
    return (
      <>
        <HiddenTitle title={i18n.t('training')} />
        {isError ? <BackErrorView /> : <BackErrorView text={sessionError} iconName="calendar-x" />}
      </>
    );
  }
  if (isExternal && catalogName !== CATALOG_NAMES.GOOD_HABITZ) {
    return <ExternalTraining title={title || storedTitle || ''} url={externalUrl} />;
  }
  return <TrainingTabs trainingId={trainingId} index={index} onIndexChange={selectTab} />;
}

export function TrainingScreen({ route: { params } }: ScreenProps<'Training'>) {
  const trainingId = Number(params?.trainingId);
  return (
    <View style={styles.screen}>
      <StatusBarSpacer screenOrientation={useScreenOrientation()} safeSpace />
      {/* Navigating to another training reuses this route, and must start a new visit. */}
      <TrainingBody {...params} key={trainingId} trainingId={trainingId} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
});
