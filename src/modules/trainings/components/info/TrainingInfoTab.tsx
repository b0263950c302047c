import { memo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { useGeneratedSelector } from '#/core/store/hooks';
import { TrainingStatsRow } from '#/kit/cards/TrainingStatsRow';
import { HTMLView } from '#/kit/html/HTMLView';
import { ScrollView } from '#/kit/lists/ScrollView';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';
import { useSideInset } from '#/kit/theme/useSideInset';
import { trainingInfoGenerator } from '#/modules/learning';

import { useBottomPadding } from '../useBottomPadding';
import { TrainingDesigners } from './TrainingDesigners';
import { TrainingInfoSection } from './TrainingInfoSection';

export const TrainingInfoTab = memo(function TrainingInfoTab({ trainingId }: { trainingId: number }) {
  const training = useGeneratedSelector(trainingInfoGenerator, { trainingId });
  const marginHorizontal = useSideInset();
  const paddingBottom = useBottomPadding();
  const { width } = useWindowDimensions();
  if (!training) return null;

  const textWidth =
    Math.min(width - 2 * marginHorizontal, commonStyles.column.maxWidth) - 2 * metrics.PAGE_PADDING;
  return (
    <ScrollView tabIndex={0} style={{ marginHorizontal }}>
      <View style={[styles.content, { paddingBottom }]}>
        <TrainingStatsRow
          nbRegisteredText={training.nbRegisteredUsers}
          durationText={training.trainingDuration}
          nbCommentsText={training.nbComments}
        />
        <TrainingInfoSection
          title={i18n.t('description')}
          content={<HTMLView html={training.trainingDescription} mediaMaxWidth={textWidth} />}
        />
        <TrainingInfoSection
          title={i18n.t('objectives')}
          content={<HTMLView html={training.trainingObjective} mediaMaxWidth={textWidth} />}
        />
        <TrainingDesigners trainingId={trainingId} />
      </View>
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  content: {
    ...commonStyles.column,
    gap: metrics.GRIDx5,
    paddingHorizontal: metrics.PAGE_PADDING,
    paddingTop: metrics.GRIDx5,
  },
});
