import { memo, useCallback } from 'react';
import { SectionList, StyleSheet } from 'react-native';
import { shallowEqual } from 'react-redux';

import { colors } from '#/core/colors';
import { useAppDispatch, useFlag, useGeneratedSelector } from '#/core/store/hooks';
import { LONG_LIST_PROPS } from '#/kit/lists/longList';
import { renderScrollView } from '#/kit/lists/ScrollView';
import { HeadingText } from '#/kit/text/HeadingText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';
import { useSideInset } from '#/kit/theme/useSideInset';
import {
  refreshTraining,
  type StepsTabRow,
  type StepsTabSection,
  trainingStepsGenerator,
} from '#/modules/learning';

import { FLAGS } from '../../constants';
import { useBottomPadding } from '../useBottomPadding';
import { TrainingStepRow } from './TrainingStepRow';

// A sessions row has its module's id, which may equal a step's.
const getKey = ({ type, id }: StepsTabRow) => `${type}-${id}`;

const areAlike = <Item,>(a: Item[], b: Item[], isSame: (a: Item, b: Item) => boolean) =>
  a.length === b.length && a.every((item, index) => b[index] !== undefined && isSame(item, b[index]));

const isSameRow = (a: StepsTabRow, b: StepsTabRow) =>
  a.type === 'sessions' ? shallowEqual(a, b) : a.id === b.id && a.type === b.type;

/** Ignores the state of the steps, which their rows select. */
const haveSameOutline = (before: StepsTabSection[], after: StepsTabSection[]) =>
  areAlike(before, after, (a, b) => a.title === b.title && areAlike(a.data, b.data, isSameRow));

const renderSectionHeader = ({ section }: { section: StepsTabSection }) => (
  <HeadingText type="title2" role="heading" color={colors.ravenGrey} style={styles.heading}>
    {section.title.toUpperCase()}
  </HeadingText>
);

export const TrainingStepsTab = memo(function TrainingStepsTab({ trainingId }: { trainingId: number }) {
  const dispatch = useAppDispatch();
  const sections = useGeneratedSelector(trainingStepsGenerator, { trainingId }, haveSameOutline);
  const isRefreshing = useFlag(FLAGS.refreshing);
  const marginHorizontal = useSideInset();
  const paddingBottom = useBottomPadding();
  const renderItem = useCallback(
    ({ item }: { item: StepsTabRow }) => <TrainingStepRow trainingId={trainingId} item={item} />,
    [trainingId],
  );

  return (
    <SectionList
      {...LONG_LIST_PROPS}
      sections={sections}
      renderItem={renderItem}
      renderSectionHeader={renderSectionHeader}
      keyExtractor={getKey}
      stickySectionHeadersEnabled={false}
      initialNumToRender={20}
      renderScrollComponent={renderScrollView}
      refreshing={isRefreshing}
      onRefresh={() => dispatch(refreshTraining(trainingId))}
      style={{ marginHorizontal }}
      contentContainerStyle={{ paddingBottom }}
    />
  );
});

const styles = StyleSheet.create({
  heading: {
    ...commonStyles.column,
    paddingHorizontal: metrics.PAGE_PADDING,
    paddingTop: metrics.GRIDx5,
    paddingBottom: metrics.GRIDx1,
  },
});
