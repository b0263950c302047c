import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedValue, withTiming } from 'react-native-reanimated';

import { i18n } from '#/core/i18n/i18n';
import { useAppSelector } from '#/core/store/hooks';
import { HTMLView } from '#/kit/html/HTMLView';
import { TabBar } from '#/kit/tabs/TabBar';
import { metrics } from '#/kit/theme/metrics';

import { ReviewsTab } from '../../reviews/components/ReviewsTab';
import { isReviewsTabDeactivatedSelector } from '../../selectors/switches';
import { isExternalSelector, objectivesGenerator } from '../../selectors/training';
import { useTrainingData } from '../../selectors/useTrainingData';
import { usePageLayout } from '../usePageLayout';
import { CatalogModulesTab } from './CatalogModulesTab';

function CatalogObjectivesTab({ trainingId }: { trainingId: number }) {
  const html = useTrainingData(objectivesGenerator, trainingId);
  return <HTMLView html={html} mediaMaxWidth={usePageLayout().contentWidth} />;
}

const SCENES = { objectives: CatalogObjectivesTab, modules: CatalogModulesTab, reviews: ReviewsTab };

const buildRoutes = (showModules: boolean, hideReviews: boolean) => {
  const keys: (keyof typeof SCENES)[] = ['objectives'];
  if (showModules) keys.push('modules');
  if (!hideReviews) keys.push('reviews');
  return keys.map(key => ({ key, title: i18n.t(key) }));
};

/** The tabs scroll with the page and differ in height, so there is no pager: only the selected one is rendered. */
export const CatalogTrainingTabs = memo(function CatalogTrainingTabs({ trainingId }: { trainingId: number }) {
  const showModules = !useAppSelector(state => isExternalSelector(state, trainingId));
  const hideReviews = useAppSelector(isReviewsTabDeactivatedSelector);
  const { paddingHorizontal, paddingBottom } = usePageLayout();
  const [routes] = useState(() => buildRoutes(showModules, hideReviews));
  const [index, setIndex] = useState(0);
  const position = useSharedValue(0);

  const selectTab = (next: number) => {
    setIndex(next);
    position.set(withTiming(next));
  };
  const SceneView = SCENES[routes[index]?.key ?? 'objectives'];
  return (
    <>
      <View style={{ paddingHorizontal: paddingHorizontal - metrics.PAGE_PADDING }}>
        <TabBar navigationState={{ index, routes }} position={position} onTabPress={selectTab} />
      </View>
      <View role="tabpanel" style={[styles.scene, { paddingHorizontal, paddingBottom }]}>
        <SceneView trainingId={trainingId} />
      </View>
    </>
  );
});

const styles = StyleSheet.create({
  // Keeps the page from jumping when a tab is short or still loading.
  scene: { minHeight: 260, paddingTop: metrics.PAGE_PADDING },
});
