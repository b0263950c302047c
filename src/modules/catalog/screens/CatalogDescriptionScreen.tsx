import type { ScreenProps } from '#/core/navigation/routeConfig';
import { HTMLView } from '#/kit/html/HTMLView';
import { ScrollView } from '#/kit/lists/ScrollView';
import { metrics } from '#/kit/theme/metrics';

import { usePageLayout } from '../components/usePageLayout';
import { fullDescriptionGenerator } from '../selectors/training';
import { useTrainingData } from '../selectors/useTrainingData';

export function CatalogDescriptionScreen({ route }: ScreenProps<'CatalogDescription'>) {
  const html = useTrainingData(fullDescriptionGenerator, route.params.trainingId);
  const { contentWidth, ...padding } = usePageLayout();
  return (
    <ScrollView contentContainerStyle={[padding, { paddingTop: metrics.PAGE_PADDING }]}>
      <HTMLView html={html} mediaMaxWidth={contentWidth} />
    </ScrollView>
  );
}
