import { memo, useCallback } from 'react';
import { SectionList, StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { useAppDispatch, useFlag, useGeneratedSelector } from '#/core/store/hooks';
import { RefreshControl } from '#/kit/lists/RefreshControl';
import { HeadingText } from '#/kit/text/HeadingText';
import { metrics } from '#/kit/theme/metrics';
import { useSideInset } from '#/kit/theme/useSideInset';
import {
  refreshTraining,
  type StepsTabRow,
  type StepsTabSection,
  trainingStepsGenerator,
} from '#/modules/learning';

import { FLAGS } from '../../flags';
import { useBottomPadding } from '../../hooks';
import { TrainingStepRow } from './TrainingStepRow';

// A sessions row has its module's id, which may equal a step's.
const getKey = ({ type, id }: StepsTabRow) => `${type}-${id}`;

const renderSectionHeader = ({ section }: { section: StepsTabSection }) => (
  <HeadingText type="title2" role="heading" aria-level={2} color={colors.ravenGrey} style={styles.heading}>
    {section.title.toUpperCase()}
  </HeadingText>
);

export const TrainingStepsTab = memo(function TrainingStepsTab({ trainingId }: { trainingId: number }) {
  const dispatch = useAppDispatch();
  const sections = useGeneratedSelector(trainingStepsGenerator, { trainingId });
  const isRefreshing = useFlag(FLAGS.refreshing);
  const marginHorizontal = useSideInset();
  const paddingBottom = useBottomPadding();
  const renderItem = useCallback(
    ({ item }: { item: StepsTabRow }) => <TrainingStepRow trainingId={trainingId} item={item} />,
    [trainingId],
  );

  return (
    <SectionList
      sections={sections}
      renderItem={renderItem}
      renderSectionHeader={renderSectionHeader}
      keyExtractor={getKey}
      stickySectionHeadersEnabled={false}
      initialNumToRender={20}
      refreshControl={
        <RefreshControl refreshing={isRefreshing} onRefresh={() => dispatch(refreshTraining(trainingId))} />
      }
      style={{ marginHorizontal }}
      contentContainerStyle={{ paddingBottom }}
    />
  );
});

const styles = StyleSheet.create({
  heading: {
    paddingHorizontal: metrics.PAGE_PADDING,
    paddingTop: metrics.GRIDx5,
    paddingBottom: metrics.GRIDx1,
  },
});
