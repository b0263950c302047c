import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { CardItem } from '#/kit/cards/CardItem';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { Loader } from '#/kit/feedback/Loader';
import { List } from '#/kit/lists/List';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';

import { fetchPendingEvaluations, refreshPendingEvaluations } from '../actions';
import { FLAGS } from '../constants';
import { pendingEvaluationsSelector } from '../selectors';

type Row = ReturnType<typeof pendingEvaluationsSelector>[number];

const renderRow = ({ item: { evaluationId, name, trainingName, type, date } }: { item: Row }) => (
  <View style={[commonStyles.column, styles.row]}>
    <CardItem
      title={name}
      subtitle={trainingName}
      data={[
        { iconName: 'school', text: type },
        { iconName: 'calendar', text: date || '-' },
      ]}
      containerStyle={styles.card}
      onPress={() => NavigationService.navigate('EvaluationSummary', { evaluationId })}
    />
  </View>
);

export function PendingEvaluationsScreen() {
  const dispatch = useAppDispatch();
  const items = useAppSelector(pendingEvaluationsSelector);
  const isConnected = useAppSelector(isConnectedSelector);
  const isLoading = useFlag(FLAGS.listLoading);
  const isError = useFlag(FLAGS.listError);
  const isRefreshing = useFlag(FLAGS.listRefreshing);

  useLayoutEffect(() => {
    dispatch(fetchPendingEvaluations());
  }, [dispatch]);

  return (
    <View style={commonStyles.greyScreen}>
      {isLoading ? (
        <Loader />
      ) : (
        <List
          data={isError ? [] : items}
          renderItem={renderRow}
          keyExtractor={({ evaluationId }) => String(evaluationId)}
          paddingHorizontal={metrics.PAGE_PADDING}
          paddingVertical={metrics.GRIDx2}
          withBottomSpace={isConnected}
          refreshing={isRefreshing}
          onRefresh={() => dispatch(refreshPendingEvaluations())}
          ListEmptyComponent={
            <EmptyContent
              iconName={isError ? 'frown-o' : 'module-enquete'}
              text={i18n.t(isError ? 'something_went_wrong' : 'no_evaluation')}
            />
          }
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 0 },
  row: { paddingVertical: metrics.GRIDx2 },
});
