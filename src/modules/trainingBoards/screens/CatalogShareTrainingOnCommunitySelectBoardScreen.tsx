import { useLayoutEffect, useMemo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { InputWithIcon } from '#/kit/forms/InputWithIcon';
import { IosKeyboardAvoidingView } from '#/kit/forms/IosKeyboardAvoidingView';
import { ListFrame } from '#/kit/lists/ListFrame';
import { metrics } from '#/kit/theme/metrics';
import { usePageLayout } from '#/modules/catalog/ui';

import { fetchBoardsToShare, loadMoreBoardsToShare } from '../actions';
import { TargetsList } from '../components/TargetsList';
import { TrainingBoardItem } from '../components/TrainingBoardItem';
import { usePendingShares } from '../components/usePendingShares';
import { useTargetSearch } from '../components/useTargetSearch';
import { FLAGS } from '../constants';
import { trainingBoardsGenerator } from '../selectors';

const NO_KEYS: string[] = [];

export function CatalogShareTrainingOnCommunitySelectBoardScreen({
  route,
}: ScreenProps<'CatalogShareTrainingOnCommunitySelectBoard'>) {
  const { trainingId, message = '' } = route.params;
  const dispatch = useAppDispatch();
  const targetKeys = useAppSelector(useMemo(() => trainingBoardsGenerator(trainingId), [trainingId]));
  const isLoading = useFlag(FLAGS.loading);
  const isError = useFlag(FLAGS.error);
  const { term, isSearching, changeTerm } = useTargetSearch(trainingId);
  const shownKeys = isLoading || isError ? NO_KEYS : targetKeys;
  const { pendingKeys, start, cancel } = usePendingShares(trainingId, message, shownKeys);
  const { paddingHorizontal } = usePageLayout();
  const windowHeight = useWindowDimensions().height;
  const [screenHeight, setScreenHeight] = useState(windowHeight);

  useLayoutEffect(() => {
    dispatch(fetchBoardsToShare(trainingId));
  }, [dispatch, trainingId]);

  return (
    <View style={styles.fill} onLayout={({ nativeEvent }) => setScreenHeight(nativeEvent.layout.height)}>
      <View style={[styles.search, { paddingHorizontal }]}>
        <InputWithIcon
          iconName="search"
          placeholder={i18n.t('search')}
          accessibilityLabel={i18n.t('search')}
          allowInputClear
          asTyped
          editable={!isLoading}
          value={term}
          onChangeText={changeTerm}
        />
      </View>
      <IosKeyboardAvoidingView keyboardVerticalOffset={windowHeight - screenHeight} style={styles.fill}>
        <ListFrame
          isLoading={isLoading}
          isError={isError}
          onRetry={() => dispatch(fetchBoardsToShare(trainingId))}
        >
          <TargetsList
            targetKeys={targetKeys}
            isSearching={isSearching}
            renderItem={({ item }) => (
              <TrainingBoardItem
                targetKey={item}
                isPending={pendingKeys.includes(item)}
                onShare={start}
                onCancel={cancel}
              />
            )}
            onLoadMore={() => dispatch(loadMoreBoardsToShare(trainingId))}
          />
        </ListFrame>
      </IosKeyboardAvoidingView>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  search: { paddingTop: metrics.GRIDx3, paddingBottom: metrics.GRIDx2 },
});
